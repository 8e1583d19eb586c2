using Plumora.Engine;

namespace Plumora.Game.Framework;

internal sealed class SidePopup : PopupBase
{
    public static readonly PopupTemplate Template = PopupTemplate.Of<SidePopup>(popup => popup.Sized(400, 300).Blocking());
}

internal sealed class OtherPopup : PopupBase
{
    public static readonly PopupTemplate Template = PopupTemplate.Of<OtherPopup>(popup => popup.Sized(400, 300).Blocking());
}

internal sealed class InvisibleBackPopup : PopupBase
{
    public static readonly PopupTemplate Template = PopupTemplate.Of<InvisibleBackPopup>(popup =>
    {
        popup.m_overlayType = PopupManager.OverlayType.None;
        popup.m_openDirection = PopupManager.Direction.Up;
        popup.m_closeDirection = PopupManager.Direction.Down;
        popup.m_showStatusBar = true;
    });
}
