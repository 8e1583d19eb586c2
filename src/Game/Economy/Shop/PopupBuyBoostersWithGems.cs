using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.Economy;

/// <summary>Asks whether some boosters may be bought for gems.</summary>
public sealed partial class PopupBuyBoostersWithGems : PopupBase
{
    /// <summary>The answer comes once it has closed.</summary>
    public void Open(int gemAmount, Inventory.ItemTypes boosterType, Action? onAccept, Action? onReject = null) => onReject?.Invoke();
}
