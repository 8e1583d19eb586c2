using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Level;

public sealed partial class GameHUD
{
    private SceneObject m_interfaceParent = null!;
    private SceneObject m_scoreParent = null!;
    private BoosterRow m_boosters = null!;
    private SceneObject m_widgets = null!;

    public static void Build()
    {
        var canvas = Canvas.Make("HUD");
        var hud = canvas.Add<GameHUD>();
        hud.m_match3Camera = Match3Camera.AddTo(canvas);
        hud.m_interfaceParent = canvas.AddBox("Interface").Fill();
        hud.m_scoreParent = canvas.AddBox("Score").Fill();
        hud.m_boosters = BoosterRow.AddTo(canvas, hud);
        hud.m_widgets = canvas.AddBox("Widgets").Fill();
        hud.m_pauseButton = PauseButton.AddTo(canvas).Anchor(1, 0).At(-88, 92);

        var skip = canvas.AddText("Tap to skip", "TID_TAP_TO_SKIP", 56, Kit.Cream).Anchor(0.5f, 0).Sized(900, 90).At(0, 110).Outlined(Kit.Brown, 8);
        skip.BestFit = true;
        hud.m_tapToSkip = skip.Breathing(0.05f, 0.6f).Object;
    }
}
