using System.Numerics;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.Level;

/// <summary>The boosters side by side at the lower edge, below the board. While one is dragged, what it does stands in their place.</summary>
public sealed class BoosterRow : Component
{
    /// <summary>Their height by that of the strip above the board.</summary>
    private const float ShareOfStrip = 0.5f;

    private const float RowHeight = 238;
    private const float Gap = 28;
    private const float LeavingSeconds = 0.3f;

    /// <summary>Between what is counted in the lower left corner and the way out in the right one.</summary>
    private const float InfoX = 62, InfoWidth = 700;

    private SceneObject m_row = null!;
    private SceneObject m_info = null!;
    private OpacityGroup m_buttons = null!;

    /// <summary>The first levels are won without any.</summary>
    public static bool IsEmpty => GameManager.Instance is { IsLevelStartedByMe: true } game
        && game.m_currentLevelIndex < GameConfig.MasterConfig.showIngameBoosterButtonsAfterLevel;

    public static float HeightIn(Vector2 area) => GameHUD.HeightIn(area) * ShareOfStrip;

    public static BoosterRow AddTo(SceneObject canvas, GameHUD hud)
    {
        var made = canvas.AddBox("Boosters").Anchor(0.5f, 0).Pivot(0.5f, 0).Sized(0, RowHeight);
        var row = made.Add<BoosterRow>();
        row.m_row = made;
        var buttons = made.AddBox("Buttons").Sized(0, RowHeight);
        row.m_buttons = buttons.Add<OpacityGroup>();
        var info = made.AddPicture("Info", "ui/panel_inner").Sized(InfoWidth, 212).At(InfoX, 2);
        row.m_info = info.Object;
        info.Object.AddLabel("Text", "", 60, Kit.Brown).Fill(44, 28, 44, 28).BestFit = true;

        hud.m_hammerPowerUpButton = HammerButton.AddTo(buttons, info.Object);
        hud.m_powerUpButton = PowerUpButton.AddTo(buttons, info.Object);
        hud.m_colorRemoverPowerUpButton = ColorRemoverButton.AddTo(buttons, info.Object);
        row.Arrange(hud.m_hammerPowerUpButton, hud.m_powerUpButton, hud.m_colorRemoverPowerUpButton);
        hud.m_hammerPowerUpButton.Object.AddBox("HighlightHammerBoosterButton");
        hud.m_powerUpButton.Object.AddBox("HighlightBoosterButton");
        hud.m_colorRemoverPowerUpButton.Object.AddBox("HighlightColorRemoverBoosterButton");
        info.Hidden();
        return row;
    }

    /// <summary>Nobody needs them on a won board. They come back with another attempt.</summary>
    public void Leave() => Slide(-HeightIn(World.Screen.Units) - Gap, 0);

    protected override void OnEnabled() => World.Screen.Resized += Fit;

    protected override void OnDisabled() => World.Screen.Resized -= Fit;

    protected override void OnFirstRun()
    {
        EventManager.ConnectFor(this, Events.LevelRestarted, () => Slide(0, 1));
        Fit();
    }

    protected override void LateTick() => m_buttons.Opacity = m_info.IsActive ? 0 : 1;

    private void Slide(float height, float opacity)
    {
        m_row.MoveAnchored(new Vector2(0, height), LeavingSeconds);
        // A very high window goes on below the game area, and any may be given another size.
        m_row.FadeTo(opacity, LeavingSeconds);
    }

    private void Fit() => m_row.Scaled(HeightIn(World.Screen.Units) / RowHeight);

    private void Arrange(params ReadOnlySpan<IngameBoosterButton> buttons)
    {
        for (int i = 0; i < buttons.Length; i++)
            buttons[i].At((i - (buttons.Length - 1) / 2f) * (IngameBoosterButton.Width + Gap), 0);
    }
}
