namespace Plumora.Game.Framework;

public sealed class PopupOpenedEvent
{
    public required PopupBase popup;
}

public sealed class PopupClosedEvent
{
    public required PopupBase popup;
}

/// <summary>The backdrop behind a popup was tapped.</summary>
public sealed class OverlayClickedEvent
{
    public Overlay? overlay;
}
