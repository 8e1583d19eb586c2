using Plumora.Game.Framework;

namespace Plumora.Game.Hatchlings;

/// <summary>Where a hatchling is dressed, and its outfits are made and improved.</summary>
public partial class PopupHatchlingOutfitChoice : PopupBase
{
    public enum Mode
    {
        FirstTimeUnlock = 0,
        ContextualOutfitting = 1,
        DetailViewOverlay = 2,
    }

    /// <summary>The hatchling that is shown.</summary>
    public string Hatchling => "";

    /// <summary>Something is being made or paid; taps wait.</summary>
    public bool ActionInProgress { get; set; }

    public void Open(Mode mode, string hatchlingId, bool preventInfoPopup = false)
    {
    }

    public void ChangeHatchling(string hatchlingId)
    {
    }

    public void OnOutfitSelectClicked(string? outfitId)
    {
    }
}
