using Plumora.Game.Economy;
using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.Level;

/// <summary>Three more for gems, when none is left.</summary>
public abstract partial class IngameBoosterButton
{
    private void OfferMore()
    {
        int price = GameConfig.GetBoosterPrice(BoosterType);
        if (price < 0)
            Log.Error($"{GetType().Name} :: {BoosterType} has no price");
        else
            PopupManager.Instance?.GetPopup<PopupBuyBoostersWithGems>()?.Open(price * PopupBuyBoostersWithGems.PackSize, BoosterType, () => Buy(price));
    }

    private void Buy(int price)
    {
        if (Inventory.Instance is not { } inventory || inventory.GetItemsByType(BoosterType).FirstOrDefault() is not { } item
            || !inventory.Succeeds(new Inventory.OperationBuy(item, price, PopupBuyBoostersWithGems.PackSize, Inventory.ItemTypes.HardCoin)) || !IsAlive)
        {
            return;
        }

        RefreshCounter();
        Unlock(true);
    }
}
