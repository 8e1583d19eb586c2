using Plumora.Engine;

namespace Plumora.Game.Island;

public sealed class PropTests : IDisposable
{
    private readonly GameStage m_stage = new();

    public void Dispose() => m_stage.Dispose();

    [Fact]
    public void Things_turn_up_at_the_beginning_and_now_and_then()
    {
        m_stage.Begin();
        Template gull = new("Gull", static _ => { }), crab = new("Crab", static _ => { }, isActive: false);
        new SceneObject("Here").Add(new RandomTemplateSpawner { m_templates = [gull], m_timedTemplates = [crab], m_minDelay = 1, m_maxDelay = 2 });
        m_stage.World.Step();
        Assert.Equal((1, 0), (Count("Gull(Clone)"), Count("Crab(Clone)")));
        m_stage.World.StepSeconds(8.5);
        Assert.Equal(1, Count("Gull(Clone)"));
        Assert.InRange(Count("Crab(Clone)"), 4, 8);
    }

    [Theory]
    [InlineData("To the beach", "Out", 48)]
    [InlineData("Out", "To the beach and then a little further", 0)]
    public void A_sign_keeps_its_width(string authored, string text, float size)
    {
        m_stage.Begin();
        var label = new SceneObject("Text", null, isRect: true).Add(new Label { Text = authored });
        float room = label.PreferredWidth;
        new SceneObject("Sign").Add(new SignDecoration { m_textMesh = label, m_text = text });
        Assert.Equal(text, label.Text);
        Assert.InRange(label.PreferredWidth, 0, room * 1.02f);
        Assert.Equal(size > 0, label.FontSize == 48);
    }

    private int Count(string name) => m_stage.World.Scenes.Roots.Count(root => root.Name == name && root.IsActive);
}
