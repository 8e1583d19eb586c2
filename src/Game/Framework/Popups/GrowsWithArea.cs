using Plumora.Engine;

namespace Plumora.Game.Framework;

/// <summary>
/// Shows a popup larger where the game area is wider than the design and there is room above and below it. One that fills the
/// area by itself stays as it is.
/// </summary>
public sealed class GrowsWithArea : Component
{
    private const float NoticeableChange = 0.001f;
    private const float StatusBarHeight = 100;

    public static float MostIn(GameScreen screen) => Math.Max(1, screen.Units.X / GameScreen.DesignWidth);

    /// <summary>How much larger something of this height is shown that needs as much room above itself, and below.</summary>
    public static float ScaleIn(GameScreen screen, float height, float above) => Math.Clamp(screen.Units.Y / (height + 2 * above), 1, MostIn(screen));

    protected override void LateTick()
    {
        if (Rect.AnchorMin != Rect.AnchorMax)
            return;
        var popup = Get<PopupBase>()!;
        float above = popup.m_roomAbove + (popup.m_showStatusBar ? StatusBarHeight : 0);
        float scale = ScaleIn(World.Screen, Rect.Height, above);
        if (Math.Abs(Rect.LocalScale.X - scale) > NoticeableChange)
            Rect.SetScale(scale);
    }
}
