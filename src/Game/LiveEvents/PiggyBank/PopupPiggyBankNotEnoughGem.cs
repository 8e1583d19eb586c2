using System.Collections;
using Plumora.Game.Economy;

namespace Plumora.Game.LiveEvents;

/// <summary>Asks for missing gems as the shop does, but offers the piggy bank first.</summary>
public static partial class PopupPiggyBankNotEnoughGem
{
    public static void OfferToBuyGemsIfNecessary(string entryPoint, int requiredGems, Action onSuccess, Action? onIAPSuccess = null) =>
        PopupShop.OfferToBuyGemsIfNecessary(entryPoint, requiredGems, onSuccess, onIAPSuccess);

    public static IEnumerator WaitForShopClosed(Action? onClosed) => PopupShop.WaitForShopClosed(onClosed);
}
