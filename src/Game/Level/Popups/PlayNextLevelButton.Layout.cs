using Plumora.Engine;
using Plumora.Game.Economy;

namespace Plumora.Game.Level;

public sealed partial class PlayNextLevelButton
{
    private Animator m_animator = null!;
    private PlayFace m_face = null!;

    /// <summary>Shows how far a won level has brought the player; the island gives it.</summary>
    public UITokenGain? m_progressGain;

    public static Template Template { get; } = new("Play", static made =>
    {
        made.Sized(460, 250);
        var button = made.Add<PlayNextLevelButton>();
        made.AddPicture("Glow", "ui/glow").Sized(820, 560);
        var body = made.AddBox("Body").Fill();
        button.m_face = PlayFace.AddTo(body, button.OnPlay);
        button.m_animator = made.Add<Animator>().Load("playButton");
    }, isRect: true);
}
