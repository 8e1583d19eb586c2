using System.Collections;
using System.Globalization;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Economy;
using Plumora.Game.Framework;
using Plumora.Game.Island;
using Plumora.Game.Player;
using Plumora.Game.Services;

namespace Plumora.Game.Level;

/// <summary>For who wants to play without a life: when the next one comes, and how to have one at once.</summary>
public sealed partial class PopupGetMoreLives : PopupBase
{
    private const float SecondsAfterFlight = 0.5f;

    private Mode m_mode;
    private int m_shownLives;
    private Routine? m_countdown;
    private Action<bool>? m_onAccept;

    public enum Mode
    {
        LivesFull = 0,
        LivesNotFull = 1,
        OutOfLives = 2,
        InfiniteLives = 3,
    }

    /// <summary>Lives are being bought or a video runs; other taps have to wait.</summary>
    public bool ActionInProgress { get; set; }

    private static bool CanPlay => Inventory.Instance?.GetLivesCount() >= 1 || GameProgress.Instance?.HasUnlimitedLives() == true;

    /// <summary>Whether the player can play now. If not, this opens, and <paramref name="again"/> is called once there is a life.</summary>
    public static bool CheckLives(Action again)
    {
        if (Inventory.Instance == null || CanPlay)
            return true;
        PopupManager.Instance!.GetPopup<PopupGetMoreLives>()?.Open(hasLives =>
        {
            if (hasLives)
                again();
        });
        return false;
    }

    /// <summary>Answers once it has closed: whether the player can play now.</summary>
    public void Open(Action<bool>? onAccept)
    {
        m_onAccept = onAccept;
        Open();
    }

    public void OnRefillLives()
    {
        if (ActionInProgress)
            return;
        ActionInProgress = true;
        int price = GameConfig.RefillLivesCost;
        PopupShop.OfferToBuyGemsIfNecessary("popup_buymorelives", price, () => Refill(price));
        PopupManager.Instance!.StartRoutine(PopupShop.WaitForShopClosed(() => ActionInProgress = false));
    }

    public void OnGetLifeWithAd()
    {
        if (ActionInProgress || Hatch.Services is not { } services)
            return;
        ActionInProgress = true;
        Sounds.ButtonPress();
        SetRebooting(false);
        services.ShowVideoForReward(HatchServices.PlacementVideoGetLife, () =>
        {
            SetRebooting(true);
            Inventory.Instance!.AddLives(1, true);
            CatchUpStatusBar();
            FlyHearts(1);
        }, () =>
        {
            SetRebooting(true);
            OnDone();
        });
    }

    public void OnDone()
    {
        ActionInProgress = false;
        AudioWrapper.Instance.PostEvent("ui_back");
        Close(() =>
        {
            var onAccept = m_onAccept;
            m_onAccept = null;
            onAccept?.Invoke(CanPlay);
        });
    }

    public override void OnCloseButtonPressed() => OnBackButtonPress();

    public override void OnBackButtonPress()
    {
        if (!ActionInProgress && IsOpened)
            OnDone();
    }

    public override void DebugOpen()
    {
        Open(null);
        m_mode = Mode.OutOfLives;
        ShowLives(0, isVideoReady: true);
        m_countDownText.Text = TimeUtils.TimeLeftToString(TimeSpan.FromSeconds(1234));
    }

    protected override void UpdateView()
    {
        m_refillPrice.Label = GameConfig.RefillLivesCost.ToString(CultureInfo.InvariantCulture);
        m_shownLives = Inventory.Instance?.GetLivesCount() ?? 0;
        m_mode = m_shownLives > 0 && m_shownLives >= GameConfig.MaxLivesCount ? Mode.LivesFull
            : m_shownLives > 0 ? Mode.LivesNotFull : Mode.OutOfLives;
        bool isVideoReady = m_mode != Mode.LivesFull && Hatch.IsOnline && Hatch.Services?.IsAdsReady(HatchServices.PlacementVideoGetLife) == true;
        if (isVideoReady)
            Hatch.Services!.Ads?.TrackEvent(HatchServices.PlacementVideoGetLife, Lumet.Ads.EventType.Available);
        ShowLives(m_shownLives, isVideoReady);
    }

    protected override void OnEnterOpening()
    {
        base.OnEnterOpening();
        PopupManager.Instance!.Companion<IslandStatusBar>()?.PresetDefault();
        m_countdown?.Stop();
        m_countdown = m_mode == Mode.LivesFull ? null : StartRoutine(CountDown());
        GameAnalytics.ShopOpened("play_button", "get_more_lives");
    }

    protected override void OnEnterClosing()
    {
        base.OnEnterClosing();
        m_countdown?.Stop();
        m_countdown = null;
    }

    protected override void OnEnterClosed()
    {
        if (HasBeenOpen)
            EventManager.SendSimpleEvent(Events.TriggerIslandOffers);
    }

    private static void SetRebooting(bool isAllowed) => GameManager.Instance?.AllowRebooting = isAllowed;

    private static int SecondsToNextLife() => (int)MathF.Round(Inventory.Instance?.GetSecondsToNextLife() ?? -1, MidpointRounding.ToEven);

    private static void CatchUpStatusBar() =>
        PopupManager.Instance?.Companion<IslandStatusBar>()?.UpdateWithoutAnimation(forceUpdate: true);

    private void Refill(int price)
    {
        // What the missing gems came with may have brought lives without end, and the last one may have come by itself meanwhile.
        if (GameProgress.Instance?.HasUnlimitedLives() == true || Inventory.Instance!.GetLivesCount() >= GameConfig.MaxLivesCount)
        {
            OnDone();
            return;
        }

        GameAnalytics.CurrencyUse(new GameAnalytics.CurrencyUseParameters
        {
            currency = GameAnalytics.CurrencyType.Hard, amountCur = price, amountItem = 1, action = "purchase_lives",
        });
        if (!Inventory.Instance!.Succeeds(new Inventory.OperationRefillLives(price)))
            return;
        CatchUpStatusBar();
        FlyHearts(GameConfig.MaxLivesCount);
    }

    /// <summary>A life that comes by itself meanwhile is seen as well.</summary>
    private IEnumerator CountDown()
    {
        for (int seconds = SecondsToNextLife(); seconds >= 0; seconds = SecondsToNextLife())
        {
            if (Inventory.Instance!.GetLivesCount() != m_shownLives)
                UpdateView();
            m_countDownText.Text = TimeUtils.TimeLeftToString(TimeSpan.FromSeconds(seconds));
            yield return Wait.RealSeconds(1);
        }

        UpdateView();
    }

    /// <summary>To the status bar; then the popup leaves.</summary>
    private void FlyHearts(int count)
    {
        var popups = PopupManager.Instance!;
        if (popups.Companion<IslandStatusBar>() is not { } bar || m_flyingHeartSpawner is not { } hearts)
        {
            OnDone();
            return;
        }

        m_countdown?.Stop();
        int lives = Inventory.Instance!.GetLivesCount();
        ShowHearts(lives);
        bool isFull = lives >= GameConfig.MaxLivesCount;
        m_headerText.SetText(isFull ? "TID_LIVES_FULL" : "TID_GET_MORE_LIVES");
        m_countdownContainer.SetActive(!isFull);
        m_message.Object.SetActive(isFull);
        var touches = new InputHold();
        hearts.TargetTransform = bar.LifeCountTransform;
        hearts.SpawnCount = count;
        hearts.Play();
        popups.Object.Delay(hearts.FlyTime, () =>
        {
            HudEffect.Play("reward_puff", bar.LifeCountTransform.Position, "Popups");
            bar.PulseLife();
        });
        popups.Object.Delay(hearts.TotalDuration + SecondsAfterFlight, () =>
        {
            touches.Dispose();
            OnDone();
        });
    }
}
