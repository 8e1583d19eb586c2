using Lumet;
using Plumora.Game.App;
using Plumora.Game.Framework;
using Plumora.Game.Island;
using Plumora.Game.Player;
using Plumora.Game.Services;

namespace Plumora.Game.Economy;

/// <summary>
/// Sells gems and what comes with them: first a few products, then all. The server gives what was bought; the shop only shows it.
/// </summary>
public sealed partial class PopupShop : PopupBase, IShopPurchaseHandler
{
    /// <summary>Those that the player has ever bought, as it was before the last purchase: the first of a kind brings more.</summary>
    private string[] m_boughtBefore = [];

    /// <summary>Opened only to be looked at, without a store.</summary>
    private bool m_isSample;

    private bool m_purchaseCompleted;
    private bool m_iapCompleted;
    private Action? m_onPurchaseComplete;
    private Action? m_onOnlyIAPComplete;
    private string m_shopEntryPoint = "";
    private CounterHold? m_counters;

    /// <summary>It neither waits nor sells at the moment.</summary>
    public bool IsResponsive => !m_loadingOverlay.ActiveSelf;

    private static IslandStatusBar StatusBar => PopupManager.Instance!.StatusBar;

    /// <summary>One of the callbacks comes as it closes, if anything was bought: the second when only the store knows of it yet.</summary>
    public void Open(string entryPoint, Action? onPurchaseComplete, Action? onOnlyIAPComplete)
    {
        AudioWrapper.Instance.PostEvent("ui_shop_open");
        AudioWrapper.Instance.PostEvent("ui_shop_sparkle");
        AudioWrapper.Instance.PostEvent("mus_shop_open");
        GameAnalytics.ShopOpened(entryPoint, "iap");
        (m_shopEntryPoint, m_onPurchaseComplete, m_onOnlyIAPComplete) = (entryPoint, onPurchaseComplete, onOnlyIAPComplete);
        Open();
    }

    public void OnPurchaseStarted(ShopItem tile, ShopConfig.IapProductInfo product, Billing.Product storeProduct)
    {
        if (!IsResponsive || !IsOpened)
            return;
        m_purchaseCompleted = m_iapCompleted = false;
        m_loadingOverlay.SetActive(true);
        new Sale(storeProduct, "PopupShopOnPurchaseStarted")
        {
            ShowError = ShowErrorMessage,
            OnPaid = () =>
            {
                m_iapCompleted = true;
                m_boughtBefore = Inventory.Instance!.PurchasedShopProducts;
            },
            Count = (payment, error) => ShopAnalytics.LogPackSale(
                m_shopEntryPoint, payment, storeProduct, product, error, $"{(m_moreOffersButton.Object.ActiveSelf ? 1 : 2)}.{tile.ShopPosition}"),
            OnGiven = _ => Deliver(tile, product),
            OnUnansweredRead = Close,
        }.Begin();
    }

    public override void OnBackButtonPress()
    {
        if (!IsResponsive || !IsOpened)
            return;
        AudioWrapper.Instance.PostEvent("mus_shop_close");
        AudioWrapper.Instance.PostEvent("ui_back");
        Close();
    }

    public override void DebugOpen()
    {
        m_isSample = !Till.IsOpen;
        Open("debugopen", null, null);
        m_isSample = false;
    }

    public int GetGemCountForProduct(ShopConfig.IapProductInfo product) =>
        product.hardCoins + (m_boughtBefore.Contains(product.productId) ? 0 : product.firstTimeBonusHardCoins);

    /// <summary>The level that runs, for whoever counts where purchases are made.</summary>
    public static string? GetLevelNameIfInGame() =>
        GameManager.Instance is { IsInGame: true, IsLevelStartedByMe: true } game ? game.CurrentLevelName : null;

    protected override void UpdateView()
    {
        base.UpdateView();
        m_purchaseCompleted = m_iapCompleted = false;
        m_loadingOverlay.SetActive(true);
        var catalogue = m_isSample ? [.. ShopConfig.Instance!.IapProducts.Select(Till.MakeSample)] : Till.Products;
        if (catalogue.Count == 0)
            return;
        m_loadingOverlay.SetActive(false);
        BuildTiles(catalogue);
    }

    protected override void OnEnterOpening()
    {
        base.OnEnterOpening();
        if (!IsResponsive)
        {
            Log.Warning("Empty catalog in shop!");
            ShowErrorMessage("TID_SHOP_ERROR_FETCHING", "TID_TITLE_NETWORK_ERROR", Close);
        }

        StatusBar.PushState();
        StatusBar.GemShopButton.Object.SetActive(false);
        m_counters = StatusBar.HoldCounters();
        PopupManager.Instance!.ShowStatusBar();
        PopupManager.Instance.BringStatusBarToFront();
        StatusBar.PresetClassic();
        StatusBar.DisplayCoins(IslandStatusBar.Column.Disable);
        GameAnalytics.LogSingularAppEvent(GameAnalytics.SingularAppEvent.ShopVisited);
    }

    protected override void OnEnterClosing()
    {
        base.OnEnterClosing();
        StatusBar.PopState();
        m_counters?.Dispose();
        AudioWrapper.Instance.PostEvent("mus_shop_close");
        var bought = m_purchaseCompleted ? m_onPurchaseComplete : m_iapCompleted ? m_onOnlyIAPComplete : null;
        (m_onPurchaseComplete, m_onOnlyIAPComplete, m_shopEntryPoint) = (null, null, "");
        StopAllRoutines();
        bought?.Invoke();
    }

    protected override void OnEnterClosed()
    {
        m_loadingOverlay?.SetActive(false);
        base.OnEnterClosed();
    }

    private void ShowErrorMessage(string messageId, string titleId, Action? onDone)
    {
        PopupManager.Instance!.GetPopup<PopupGenericError>()?.Open(messageId, titleId, onClose: onDone, showCustomerId: true);
        m_loadingOverlay.SetActive(false);
    }
}
