using Plumora.Engine;
using Plumora.Game.Economy;
using Plumora.Game.Framework;
using Plumora.Game.LiveEvents;

namespace Plumora.Game.Level;

public sealed partial class PlayNextLevelButton
{
    private Animator m_animator = null!;
    private Button m_playButton = null!;
    private Label m_levelNumberText = null!;
    private Picture m_giftIcon = null!;
    private Picture m_streakIcon = null!;
    private SceneObject m_firstTryIcon = null!;
    private SceneObject m_firstTryPlace = null!;
    private SceneObject m_firstTryPlaceWithStreak = null!;

    /// <summary>Shows how far a won level has brought the player; the island gives it.</summary>
    public UITokenGain? m_progressGain;

    public static Template Template { get; } = new("Play", static made =>
    {
        made.Sized(460, 250);
        var button = made.Add<PlayNextLevelButton>();
        made.AddPicture("Glow", "ui/glow").Sized(820, 560);
        var body = made.AddBox("Body").Fill();
        button.m_playButton = body.AddButton("Button", PlayFace.Normal, button.OnPlay);
        button.m_playButton.IsMain = true;
        var face = button.m_playButton.Content!.Object;
        face.AddPicture("Sign", "icons/play").Anchor(0, 0.5f).At(102, 20).Sized(92, 92);
        button.m_levelNumberText = face.AddLabel("Number", "", 122, Kit.Cream).Fill(160, 70, 78, 36).Outlined(Color.FromHex("2F6F20"), 11);
        button.m_levelNumberText.BestFit = true;
        button.m_levelNumberText.Wrap = false;
        button.m_giftIcon = face.AddPicture("Gift", "icons/present").Anchor(1, 1).At(-34, -26).Sized(120, 120).Breathing(0.08f, 0.5f).Hidden();
        button.m_streakIcon = face.AddPicture("Streak").Anchor(0, 1).At(36, -24).Sized(116, 116).Hidden();
        button.m_firstTryPlace = Place(face, "First try", 36);
        button.m_firstTryPlaceWithStreak = Place(face, "First try with streak", 150);
        button.m_firstTryIcon = FirstTryBonusBadge.AddTo(face, 116);
        button.m_animator = made.Add<Animator>().Load("playButton");
    }, isRect: true);

    private static SceneObject Place(SceneObject face, string name, float x) => face.AddBox(name).Anchor(0, 1).At(x, -24).Sized(0, 0);
}
