using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.Economy;

public sealed partial class PopupShop
{
    /// <summary>Whatever costs gems passes here: it happens at once, or after a purchase that brings enough of them.</summary>
    public static void OfferToBuyGemsIfNecessary(string entryPoint, int requiredAmount, Action onSuccess, Action? onIapSuccess = null)
    {
        if (!TryPay())
            PopupManager.Instance!.GetPopup<PopupShop>()?.Open(entryPoint, () => TryPay(), onIapSuccess);

        bool TryPay()
        {
            if (Inventory.Instance!.GetHardCoins() < requiredAmount)
                return false;
            AudioWrapper.Instance.PostEvent("ui_buygems");
            onSuccess();
            return true;
        }
    }
}
