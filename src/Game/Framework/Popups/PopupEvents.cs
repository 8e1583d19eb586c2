namespace Plumora.Game.Framework;

public sealed class PopupOpenedEvent(PopupBase popup)
{
    public readonly PopupBase popup = popup;
}

public sealed class PopupClosedEvent(PopupBase popup)
{
    public readonly PopupBase popup = popup;
}

/// <summary>The backdrop behind a popup was tapped.</summary>
public sealed class OverlayClickedEvent(Overlay? overlay)
{
    public readonly Overlay? overlay = overlay;
}
