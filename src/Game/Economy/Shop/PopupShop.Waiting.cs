using System.Collections;
using Plumora.Game.Framework;

namespace Plumora.Game.Economy;

public sealed partial class PopupShop
{
    public static IEnumerator WaitForShopClosed(Action? onClosed)
    {
        yield return null;
        while (PopupManager.Instance is { } popups && popups.IsPopupOpenOrOpening<PopupShop>())
            yield return null;
        onClosed?.Invoke();
    }
}
