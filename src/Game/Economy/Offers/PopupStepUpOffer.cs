using System.Collections;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Island;
using srv;
using OfferType = Plumora.Game.Economy.OfferConfig.OfferType;

namespace Plumora.Game.Economy;

/// <summary>A chain of offers: each that is taken opens the next. The server counts the steps.</summary>
public sealed partial class PopupStepUpOffer : PopupBase, IListSource
{
    private const float LowCell = 565;
    private const float HighCell = 815;

    /// <summary>How far the current step stands above the middle, so that more of the next one is seen.</summary>
    private const float ViewOfNext = 200;

    private readonly List<StepUpOfferData> m_steps = [];
    private OfferConfig.OfferData m_offerData = null!;
    private string m_openingReason = "stepup_offer";
    private CounterHold? m_counters;

    /// <summary>The step that is being taken.</summary>
    private OfferProducts? m_bought;

    public int CurrentProgress { get; private set; }

    private static OfferConfig Offers => OfferConfig.Instance!;

    private static IslandStatusBar StatusBar => PopupManager.Instance!.StatusBar;

    /// <summary>The callback comes once the popup has closed.</summary>
    public void Open(OfferConfig.OfferData chain, Action? onClosed)
    {
        m_offerData = chain;
        m_onExitClosing = onClosed;
        Open();
    }

    public void SetOpeningReason(string reason) => m_openingReason = reason;

    public override void DebugOpen()
    {
        if (Array.Find(Offers.OfferDatas, static offer => offer.offerType == OfferType.StepUpOffer) is { } chain)
            Open(chain, null);
    }

    public int GetNumberOfCells(RecyclingList list) => m_steps.Count;

    public float GetCellViewSize(RecyclingList list, int dataIndex) =>
        m_steps[dataIndex] is { isLock: false, IsNormalOffer: true } ? HighCell : LowCell;

    public CellView GetCellView(RecyclingList list, int dataIndex)
    {
        var step = m_steps[dataIndex];
        var (kind, name) = step switch
        {
            { isLock: true } => (StepUpOfferChilItem.LockTemplate, "[LockOffer] "),
            { IsNormalOffer: false } => (StepUpOfferChilItem.NonIapTemplate, "[NonIAPOffer ] "),
            _ => (StepUpOfferChilItem.NormalIapTemplate, "[NormalIAPOffer ] "),
        };
        var cell = list.TakeCell<StepUpOfferChilItem>(kind);
        cell.Object.Name = name + dataIndex;
        cell.SetData(step, OnClickPurchase);
        return cell;
    }

    public void OnClickPurchase(StepUpOfferChilItem cell)
    {
        if (!IsOpened || m_blockInput.ActiveSelf || cell.Goods is not { } goods)
            return;
        m_bought = goods;
        var offer = goods.Offer;
        switch (offer.offerType)
        {
            case OfferType.GemOffer:
                PopupShop.OfferToBuyGemsIfNecessary("unbox_gem_offer", offer.gemPrice, () => Buy(null));
                break;
            case OfferType.FreeOffer:
                Buy(m_offerData);
                break;
            case OfferType.NormalOffer:
                Offers.PurchaseNormalOffer(
                    goods.Product, m_openingReason, offer, goods.StoreProduct, null, () => OfferConfig.UnlockNextOffer(m_offerData, useProgressOperation: true),
                    OnPurchaseSuccess, null, Close);
                break;
        }

        void Buy(OfferConfig.OfferData? chain) => Offers.PurchaseNonIAPOffer(
            goods.Product, m_openingReason, offer, goods.StoreProduct, null, OnPurchaseSuccess, null, Close, chain);
    }

    protected override void UpdateView()
    {
        base.UpdateView();
        m_list.Source = this;
        BuildSteps();
        m_list.ReloadData();
        m_title.SetText(m_offerData.offerDescriptionTID ?? "");
        m_theme.UpdateTheme(m_offerData.offerTheme);
        m_blockInput.SetActive(false);
        GoTo(CurrentProgress);
        GameAnalytics.ShopOpened("stepup_offer_popup", "offer_" + m_offerData.productId, OfferConfig.GetOfferAnalyticData(m_offerData));
    }

    protected override void OnEnterOpening()
    {
        base.OnEnterOpening();
        StatusBar.PushState();
        StatusBar.GemShopButton.Object.SetActive(false);
        m_counters = StatusBar.HoldCounters();
    }

    protected override void OnEnterClosing()
    {
        base.OnEnterClosing();
        StatusBar.PopState();
        m_counters?.Dispose();
    }

    private void BuildSteps()
    {
        m_steps.Clear();
        CurrentProgress = OfferConfig.GetStepUpOfferProgress(m_offerData.uniqueOfferId);
        foreach (string id in m_offerData.childOffers ?? [])
        {
            if (Offers.GetOfferData(id) is { } offer)
            {
                m_steps.Add(new StepUpOfferData
                {
                    offerData = offer, purchased = m_steps.Count < CurrentProgress, isLock = m_steps.Count > CurrentProgress,
                    previousOfferId = m_steps.LastOrDefault()?.offerData.uniqueOfferId ?? "",
                });
            }
            else
            {
                Log.Info($"Child offer: {id} of StepUpOffer: {m_offerData.uniqueOfferId} is INVALID!");
            }
        }

        m_steps.LastOrDefault()?.isLastOffer = true;
    }

    private void GoTo(int step)
    {
        if (m_steps.Count == 0)
            return;
        step = Math.Min(step, m_steps.Count - 1);
        m_list.ScrollPosition = m_list.GetScrollPositionForCell(step) + GetCellViewSize(m_list, step) / 2 - m_list.VisibleSize / 2 + ViewOfNext;
    }

    private void OnPurchaseSuccess(PlayerStatusResponse? status)
    {
        AudioWrapper.Instance.PostEvent("ui_buygems");
        if (Till.TakeDelivery(m_bought?.Offer.productId) is { } granted)
        {
            StartRoutine(UnboxReward(granted));
            return;
        }

        PopupManager.Instance!.GetPopup<PopupWait>()?.Close();
        Log.Error("Error! Server response doesn't contain the purchased product");
        StartRoutine(GoOn());
    }

    private IEnumerator UnboxReward(GachaGiftItem[] rewards)
    {
        yield return PopupManager.Instance!.CoUnboxOffer(rewards, m_unboxingMask);
        yield return GoOn();
    }

    private bool IsPurchasedLastOffer(string? id) => id == m_steps.LastOrDefault()?.offerData.uniqueOfferId;

    /// <summary>A chain that was climbed to its end is over, however long it could have run.</summary>
    private IEnumerator GoOn()
    {
        if (IsPurchasedLastOffer(m_bought!.Offer.uniqueOfferId))
        {
            Offers.OnOfferPurchasedV2(m_offerData.uniqueOfferId!);
            Close();
            yield break;
        }

        PopupManager.Instance!.HideStatusBar();
        yield return MoveOn();
    }

    /// <summary>The step that was taken turns grey where it stands; then the next one comes into view.</summary>
    private IEnumerator MoveOn()
    {
        m_blockInput.SetActive(true);
        BuildSteps();
        int taken = Math.Max(CurrentProgress - 1, 0);
        var cell = m_list.GetCellViewAt(taken) as StepUpOfferChilItem;
        cell?.OnChangeToPurchasedStatus();
        yield return Wait.Seconds(0.3f);

        // The cells before it keep their sizes, so the taken one stays where it is.
        m_list.ReloadData(m_list.ScrollPosition);
        yield return Wait.Seconds(0.1f);
        bool hasArrived = taken == m_steps.Count - 1;
        if (!hasArrived)
            m_list.JumpToDataIndex(taken, 0.025f, 1, useSpacing: false, Ease.InOutCubic, 1, () => hasArrived = true);
        for (float waited = 0; !hasArrived && waited < LongestJump; waited += World.Time.Delta)
            yield return null;
        m_blockInput.SetActive(false);
    }
}
