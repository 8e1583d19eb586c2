using Plumora.Game.Framework;

namespace Plumora.Game.Economy;

/// <summary>Where chests are opened with keys.</summary>
public sealed partial class PopupGachaUnboxing : PopupBase
{
    /// <summary>The close button waits.</summary>
    public bool DisableClosing { get; set; }

    /// <summary>Only chests that cost coins can be opened.</summary>
    public bool DisableGachasExceptFree { get; set; }

    /// <summary>A chest is being opened, or the popup is leaving: nobody else may begin with one.</summary>
    public bool IsUnboxingInProgress { get; private set; }

    /// <summary>To whatever goes on: a campaign, or a quest.</summary>
    public void PlayEvent() { }
}
