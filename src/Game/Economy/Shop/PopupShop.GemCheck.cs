using System.Collections;
using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.Economy;

public sealed partial class PopupShop
{
    /// <summary>Goes on at once with enough gems, and else once the player has bought enough of them.</summary>
    public static void OfferToBuyGemsIfNecessary(string entryPoint, int requiredGems, Action? onSuccess, Action? onIAPSuccess = null)
    {
        if (Inventory.Instance?.GetHardCoins() >= requiredGems)
        {
            AudioWrapper.Instance.PostEvent("ui_buygems");
            onSuccess?.Invoke();
        }
        else
        {
            PopupManager.Instance?.GetPopup<PopupShop>()?.Open(entryPoint, onSuccess, onIAPSuccess);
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
