using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Economy;
using Plumora.Game.Framework;
using Plumora.Game.Island;
using Plumora.Game.Player;
using Plumora.Game.Services;

namespace Plumora.Game.LiveEvents;

/// <summary>The piggy bank at home: how full it is, what breaking it brings, and how far the golden egg is.</summary>
public sealed partial class PopupPiggyBank : PopupBase
{
    private const string KeySeenOnboarding = "HAS_SEEN_PIGGY_BANK_ONBOARDING";
    private const float TrackWidth = 700;

    private IDisposable? m_counters;
    private EventOffer? m_goldenEgg;
    private PiggyBankLogic? m_piggyBankLogic;

    public static bool HAS_SEEN_PIGGY_BANK_ONBOARDING
    {
        get => UserPrefs.Instance?.GetFlag(KeySeenOnboarding) == true;
        set => UserPrefs.Instance?.SetFlag(KeySeenOnboarding, value);
    }

    private static IslandStatusBar StatusBar => PopupManager.Instance!.StatusBar;

    public override void DebugOpen()
    {
        MadeUpPiggyBank.Schedule();
        Open();
    }

    public void OnClickInfo()
    {
        Sounds.ButtonPress();
        PopupManager.Instance!.GetPopup<PopupPiggyBankFTUE>()?.Open();
    }

    public void OnClickBuyGoldenEgg()
    {
        if (m_goldenEgg != null && EventOffer.CheckRunning(MiniEventManager.Instance is { IsPiggyBankRunning: true }) && m_piggyBankLogic is { CanPurchaseGoldenEggOffer: true })
        {
            m_goldenEgg.Buy("piggy_bank_home_screen", gifts =>
            {
                Populate();
                StartRoutine(EventOffer.CoReveal(gifts, static presenter => presenter.PrepareForBreakEgg()));
            });
        }
    }

    public void Populate()
    {
        if (PiggyBankLogic.Running is not { } logic)
            return;
        m_piggyBankLogic = logic;
        m_piggyBankProgressBar.FillAmount = Share(logic.PiggyBankProgress, logic.ThresholdLv2WinRequire);
        m_thresholdLv1WinItem.At(0, BarHeight * Share(logic.ThresholdLv1WinRequire, logic.ThresholdLv2WinRequire));
        m_thresholdLv0WinItem.Populate(0, logic);
        m_thresholdLv1WinItem.Populate(1, logic);
        m_thresholdLv2WinItem.Populate(2, logic);
        ShowEgg(logic);
    }

    /// <summary>The store may open later than this.</summary>
    protected override void OnCreate()
    {
        base.OnCreate();
        Till.WhenOpened(this, Populate);
    }

    protected override void UpdateView()
    {
        base.UpdateView();
        m_thresholdLv1WinItem.Offer.Bought = m_thresholdLv2WinItem.Offer.Bought = Populate;
        Populate();
    }

    protected override void OnEnterOpening()
    {
        base.OnEnterOpening();
        StatusBar.PushState();
        StatusBar.GemShopButton.Object.SetActive(false);
        m_counters = StatusBar.HoldCounters();
    }

    protected override void OnEnterOpened()
    {
        base.OnEnterOpened();
        if (HAS_SEEN_PIGGY_BANK_ONBOARDING)
            return;
        HAS_SEEN_PIGGY_BANK_ONBOARDING = true;
        PopupManager.Instance!.GetPopup<PopupPiggyBankFTUE>()?.Open();
    }

    protected override void OnEnterClosing()
    {
        base.OnEnterClosing();
        StatusBar.PopState();
        m_counters?.Dispose();
    }

    private static float Share(int part, int whole) => whole > 0 ? Math.Clamp((float)part / whole, 0, 1) : 0;

    private void ShowEgg(PiggyBankLogic logic)
    {
        int steps = Math.Min(logic.GoldenEggPBRequire, m_listGoldenEggProgressItem.Count);
        // The bar runs from the first bank to the last; a single one is either whole or broken.
        m_goldenEggProgressBar.FillAmount = logic.GoldenEggPBRequire > 1
            ? Share(Math.Max(logic.GoldenEggProgress - 1, 0), logic.GoldenEggPBRequire - 1)
            : Share(logic.GoldenEggProgress, 1);
        for (int i = 0; i < m_listGoldenEggProgressItem.Count; i++)
        {
            var item = m_listGoldenEggProgressItem[i];
            item.Object.SetActive(i < steps);
            item.Rect.AnchoredPosition = new Vector2(steps > 1 ? (((float)i / (steps - 1)) - 0.5f) * TrackWidth : 0, 4);
            item.Populate(i < logic.GoldenEggProgress);
        }

        m_goldenEggProressText.SetText("TID_PIGGYBANK_TRACKER_2", Math.Min(logic.GoldenEggPBRequire, logic.GoldenEggProgress), logic.GoldenEggPBRequire);
        var egg = m_goldenEgg = new EventOffer(logic.GoldenEggProductID, OfferConfig.OfferType.GoldenEgg);
        m_buttonGoldenEggOffer.Interactable = logic.CanPurchaseGoldenEggOffer && egg.IsComplete;
        m_goldenEggPriceText.SetText(() => egg.Price);
        m_goldenEggGemValueText.Text = egg.GemValue;
    }
}
