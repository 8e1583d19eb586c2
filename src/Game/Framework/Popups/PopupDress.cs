using System.Numerics;
using Plumora.Engine;

namespace Plumora.Game.Framework;

/// <summary>What most popups have in common.</summary>
public static class PopupDress
{
    /// <summary>A panel of this width whose height follows the content, which stands in a column. Answers the popup's object.</summary>
    public static SceneObject DressPopup(this SceneObject popup, float width, float spacing = 40, float top = 128, float bottom = 76)
    {
        popup.Sized(width, 400);
        popup.Add(new LineLayout
        {
            IsColumn = true,
            FitHeight = true,
            Spacing = new Vector2(spacing),
            Padding = new Vector4(60, bottom, 60, top),
        });
        popup.AddPanel();
        return popup;
    }

    /// <summary>Up from the lower edge and back down, which hides it whole in a wide window too.</summary>
    public static void ComesFromBelow(this PopupBase popup)
    {
        popup.m_openDirection = PopupManager.Direction.Up;
        popup.m_closeDirection = PopupManager.Direction.Down;
        popup.m_moveInEasing = Ease.OutBack;
        popup.m_moveInOvershoot = 0.45f;
    }

    /// <summary>Keeps its width and gets as high as its text needs.</summary>
    public static Label GrowingDown(this Label label)
    {
        label.Object.Add(new FitToText { Label = label, FitWidth = false });
        return label;
    }

    /// <summary>Dims the whole window behind what comes next, and keeps touches away; hidden at first.</summary>
    public static SceneObject AddCover(this SceneObject popup, string name, float darkness)
    {
        var cover = popup.AddPicture(name, null, Kit.Veil.WithAlpha(darkness)).Blocking().Hidden().Object;
        cover.Add<CoverWindow>();
        cover.Add<LayoutElement>().Ignored = true;
        return cover;
    }

    /// <summary>The same with a spinner, for the time of a purchase.</summary>
    public static SceneObject AddWaitingCover(this SceneObject popup)
    {
        var cover = popup.AddCover("Waiting", 0.35f);
        cover.AddPicture("Spinner", "ui/spinner").Object.Add(new Spin { DegreesPerSecond = -220 });
        return cover;
    }
}
