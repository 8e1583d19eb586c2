using System.Numerics;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Framework;

namespace Plumora.Game.Level;

/// <summary>The card stays clear of the status bar and of the guests below it: a long one moves up, and has a lower picture.</summary>
public sealed partial class PopupLevelComplete
{
    private const float PictureHeight = 430;
    private const float LeastPictureHeight = 240;

    /// <summary>What is to be seen of the picture; below that it shrinks.</summary>
    private const float PartyHeight = 390;

    /// <summary>Its birds reach further down than the trophy does up.</summary>
    private const float PartyRise = 10;

    private const float StatusBarHeight = 152;
    private const float RibbonAbove = 81;

    /// <summary>Without its ropes, which may hang beside the status bar's own sign.</summary>
    private const float SignAbove = 173;

    /// <summary>A card with a sign above it hangs lower.</summary>
    private const float LowerWithSign = 90;

    private const float UsualRoomAbove = 280;
    private const float UsualOvershoot = 0.45f;
    private const float SmallOvershoot = 0.15f;

    /// <summary>How far the usual one leads.</summary>
    private const float RoomToOvershoot = 50;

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
        bool hasSign = LevelRoad.Current.SignPicture != null;
        float above = hasSign ? SignAbove : RibbonAbove;
        float low = PartySky.HeightOfGuests(screen) - screen.Units.Y / 2, high = screen.Units.Y / 2 - StatusBarHeight;

        float rest = MeasureHeight() - m_picture.Rect.Height;
        float picture = Math.Clamp(high - low - above - rest, LeastPictureHeight, PictureHeight);
        m_picture.Sized(m_picture.Rect.Width, picture);
        float size = Math.Min(1, picture / PartyHeight);
        m_stage.Scaled(size).At(0, PartyRise * size);

        // Where it grows with the screen, it doesn't grow out of this room.
        float height = rest + picture;
        m_roomAbove = Math.Max(UsualRoomAbove, (screen.Units.Y * (height + above) / (high - low) - height) / 2);
        float scale = GrowsWithArea.ScaleIn(screen, height, m_roomAbove);
        float usual = hasSign ? -LowerWithSign : 0;
        float highest = high - scale * (height / 2 + above);
        m_place = new Vector2(0, Math.Min(Math.Max(usual, low + scale * height / 2), highest));
        m_moveInOvershoot = highest - m_place.Y < RoomToOvershoot ? SmallOvershoot : UsualOvershoot;
    }

    /// <summary>As high as the column will be once it is laid out.</summary>
    private float MeasureHeight()
    {
        var column = Get<LineLayout>()!;
        var rows = Object.Children.Where(static child => child.ActiveSelf && child.Get<LayoutElement>() is not { Ignored: true }).ToList();
        return column.Padding.Y + column.Padding.W + rows.Sum(static row => row.Rect.Height) + column.Spacing.Y * (rows.Count - 1);
    }
}
