using System.Numerics;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Framework;

namespace Plumora.Game.Level;

public sealed partial class GameHUD
{
    private const float TapToSkipShown = 110;
    private const float TapToSkipHidden = -120;
    private const float StripTop = -162, StripHeight = 330, Shrinking = 0.45f;

    public static void Build()
    {
        var canvas = Canvas.Make("HUD");
        var hud = canvas.Add<GameHUD>();
        var strip = hud.m_strip = canvas.AddBox("Strip").Anchor(0.5f, 1).Pivot(0.5f, 1).Sized(1096, 322);
        strip.AddPicture("Board", "ui/panel").Fill();
        hud.AddBird(strip, "pyrra", -440);
        hud.AddBird(strip, "vexel", 440);
        hud.AddTurns(strip);
        strip.AddPicture("Tray", "ui/panel_inner").Span(0, 0, 1, 1, 302, 38, 50, 42);
        var goals = strip.AddRow("Goals", 4).Span(0, 0, 1, 1, 308, 36, 56, 44).Object;
        hud.m_objectivesPanel = goals.Add<ObjectivesPanel>();

        Localizer.Instance?.SetToken("LEVEL", (GameManager.Instance!.m_currentLevelIndex + 1).ToString());
        var title = strip.AddTitle("TID_LEVEL_NUMBER", 520).Scaled(0.94f);
        title.Get<TextLocale>()!.m_applyTokens = true;

        hud.m_tapToSkip = canvas.AddText("Tap to skip", "TID_TAP_TO_SKIP", 56, Kit.Cream).Anchor(0.5f, 0).Sized(900, 90).At(0, TapToSkipHidden)
            .Outlined(Kit.Brown, 8).Breathing(0.05f, 0.6f);
    }

    /// <summary>What the strip and its birds take up at the upper edge of a game area of this size.</summary>
    public static float HeightIn(Vector2 area) => (StripHeight - StripTop) * ScaleIn(area);

    /// <summary>A wide area lacks height, which the strip and the board share.</summary>
    private static float ScaleIn(Vector2 area) => 1 - Shrinking * Math.Max(0, area.X / GameScreen.DesignWidth - 1);

    private void FitStrip()
    {
        float scale = ScaleIn(World.Screen.Units);
        m_strip.Scaled(scale).At(0, StripTop * scale);
    }

    private void AddTurns(SceneObject strip)
    {
        var turns = strip.AddPicture("Turns", "ui/panel_inner").Anchor(0, 0.5f).At(172, -2).Sized(236, 226).Object;
        turns.AddPicture("Icon", "icons/moves").At(0, 66).Sized(88, 88);
        m_turnsPanel = turns.Add<TurnsPanel>();
        m_turnsPanel.m_extraMovesFlyTarget = turns;
        var counter = turns.AddLabel("Counter", "", 150, Kit.Cream).Sized(250, 170).At(0, -30).Outlined(Kit.Brown, 13);
        counter.Wrap = false;
        counter.BestFit = true;
        m_turnsPanel.Counter = counter;
    }

    private void AddBird(SceneObject strip, string skin, float x)
    {
        var bird = strip.AddPerchedBird(skin, x).Scaled(1.45f).At(x, 50);
        bird.TimeScale = x < 0 ? 1 : 0.87f;
        m_birds.Add(bird);
    }
}
