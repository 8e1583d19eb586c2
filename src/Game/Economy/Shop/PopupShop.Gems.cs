using System.Collections;
using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.Economy;

public sealed partial class PopupShop
{
    /// <summary>Whatever costs gems passes here: it happens at once, or after a purchase that brings enough of them.</summary>
    public static void OfferToBuyGemsIfNecessary(string entryPoint, int requiredAmount, Action? onSuccess, Action? onIAPSuccess = null)
    {
        if (!TryPay())
            PopupManager.Instance!.GetPopup<PopupShop>()?.Open(entryPoint, () => TryPay(), onIAPSuccess);

        bool TryPay()
        {
            if (Inventory.Instance!.GetHardCoins() < requiredAmount)
                return false;
            AudioWrapper.Instance.PostEvent("ui_buygems");
            onSuccess?.Invoke();
            return true;
        }
    }

    public static IEnumerator WaitForShopClosed(Action? onClosed)
    {
        yield return null;
        while (PopupManager.Instance is { } popups && popups.IsPopupOpenOrOpening<PopupShop>())
            yield return null;
        onClosed?.Invoke();
    }
}
