namespace Plumora.Game.Hatchlings;

/// <summary>What a hatchling is to wear from now on; none when it wears nothing.</summary>
public sealed class HatchlingOutfitChanged
{
    public string hatchling = "";
    public string? outfit;
}

/// <summary>Somebody is being dressed: the popup has opened, has turned to another hatchling, or starts closing.</summary>
public sealed class OutfitSelectionEvent
{
    public string activeHatchling = "";
    public bool popupOpened;
    public bool popupClosed;
}
