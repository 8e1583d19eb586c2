using System.Numerics;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Framework;

namespace Plumora.Game.Level;

/// <summary>The card stays clear of the status bar and of the guests below it: a long one moves up, and has a lower picture.</summary>
public sealed partial class PopupLevelComplete
{
    private const float PictureHeight = 430, LeastPictureHeight = 240;
    private const float StatusBarHeight = 152;
    private const float RibbonAbove = 81;

    /// <summary>Without its ropes, which may hang beside the status bar's own sign.</summary>
    private const float SignAbove = 173;

    private Vector2 m_place;

    public override Vector2 OriginalPosition => m_place;

    protected override void OnEnabled()
    {
        base.OnEnabled();
        World.Screen.Resized += OnResized;
    }

    protected override void OnDisabled()
    {
        World.Screen.Resized -= OnResized;
        base.OnDisabled();
    }

    private void OnResized()
    {
        FindPlace();
        if (IsOpened)
            Rect.LocalPosition = new Vector3(m_place, 0);
    }

    /// <summary>Before it slides in, so that nothing moves while the rewards are counted.</summary>
    private void FindPlace()
    {
        var screen = World.Screen;
        float above = LevelRoad.Current.SignPicture == null ? RibbonAbove : SignAbove;
        float low = PartySky.HeightOfGuests(screen) - screen.Units.Y / 2, high = screen.Units.Y / 2 - StatusBarHeight;

        float rest = Get<LineLayout>()!.MeasureContent().Y - m_picture.Rect.Height;
        float picture = Math.Clamp(high - low - above - rest, LeastPictureHeight, PictureHeight);
        m_picture.Sized(m_picture.Rect.Width, picture);
        m_stage.Scaled(picture / PictureHeight);

        float height = rest + picture;
        float scale = GrowsWithArea.ScaleIn(screen, height, m_roomAbove);
        m_place = new Vector2(0, Math.Min(Math.Max(0, low + scale * height / 2), high - scale * (height / 2 + above)));
    }
}
