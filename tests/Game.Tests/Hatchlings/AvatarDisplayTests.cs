/*
 * Copies the avatar display from its template and checks what SetAvatar shows. A seed other than 0
 * settles the frame within the call itself, while seed 0 leads to a social picture that needs a
 * manager in the scene and some steps of the world. Each test has its own stage, begun in the
 * constructor and disposed after it.
 */
using Plumora.Engine;

namespace Plumora.Game.Hatchlings;

public sealed class AvatarDisplayTests : IDisposable
{
    private readonly GameStage m_stage = new();

    public AvatarDisplayTests() => m_stage.Begin();

    public void Dispose() => m_stage.Dispose();

    [Theory]
    [InlineData(999999, true, "wood", true, false)]
    [InlineData(1000000, true, "bronze", false, true)]
    [InlineData(2000001, false, "silver", false, false)]
    [InlineData(12345678, false, null, false, false)]
    public void The_seed_chooses_the_frame_and_one_that_nobody_knows_breaks_nothing(
        int seed, bool isPremium, string? frame, bool hasPlainPremium, bool hasFramedPremium)
    {
        var display = AvatarDisplay.Template.Copy<AvatarDisplay>();
        bool isCalled = false;
        display.SetAvatar(seed, null, isPremium, () => isCalled = true);
        // No step of the world lies between, so the callback has to come before SetAvatar returns.
        Assert.True(isCalled);
        Assert.Equal(frame, display.m_frameSelector.GetObject()?.Name);
        Assert.Equal((hasPlainPremium, hasFramedPremium), (display.neoFrameNoFrame!.ActiveSelf, display.neoFrameWithFrame!.ActiveSelf));
        // Seed 12345678 selects no frame object, so the background has to take the first of its
        // colours.
        if (frame == null)
            Assert.Equal(display.m_bgFrameColors[0], display.m_frameBackground.Color);
    }

    [Fact]
    public void Without_a_seed_the_social_picture_is_asked_for()
    {
        var display = AvatarDisplay.Template.Copy<AvatarDisplay>();
        int calls = 0;
        display.SetAvatar(0, "", true, () => calls++);
        // As long as the scene has no FacebookPictureManager, the callback stays uncalled.
        Assert.Equal(0, calls);
        new SceneObject("Pictures").Add<FacebookPictureManager>();
        display.SetAvatar(0, "friend", true, () => calls++);
        Assert.True(m_stage.World.StepUntil(() => calls == 1, 60));
        Assert.Same(display.m_defaultPicture, display.m_profilePicture.Sprite);
        Assert.True(display.neoFrameNoFrame!.ActiveSelf);
        display.SetFrame(-1);
        Assert.False(display.m_frameBackground.Object.ActiveSelf || display.m_frameSelector.Object.ActiveSelf);
    }
}
