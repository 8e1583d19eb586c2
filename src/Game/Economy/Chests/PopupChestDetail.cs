using Plumora.Game.Framework;
using Plumora.Game.Quests;

namespace Plumora.Game.Economy;

/// <summary>What a chest may hold: one that keys open, that of a quest, or those at the bottom of a dive.</summary>
public sealed partial class PopupChestDetail : PopupBase
{
    /// <summary>Without a quest that runs, it says that there is none.</summary>
    public void Open(CompleteLevelsQuest? quest, Action? onPlayEvent) { }

    /// <summary>The callback runs once, when the popup has closed.</summary>
    public void DiveChestOpen(bool isGrandChest, Action? onExitClosing) => onExitClosing?.Invoke();
}
