using System.Collections;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Economy;
using Plumora.Game.Framework;
using Plumora.Game.Island;
using Plumora.Game.Player;
using Plumora.Game.Services;
using srv;
using ItemTypes = Plumora.Game.Player.Inventory.ItemTypes;

namespace Plumora.Game.Quests;

/// <summary>The season's gift box: a gift for a video, every few hours.</summary>
public sealed partial class SeasonGachaBoxUI : Component
{
    private const string Video = HatchServices.PlacementVideoSeasonAdsGacha;
    private const float BeforeReward = 0.5f;

    private static readonly Color s_resting = new(0.5f, 0.5f, 0.5f, 1);

    private bool m_theoreticalAdReported;
    private bool m_seasonAdReported;
    private Routine? m_coUpdate;

    /// <summary>The box stands in the season's own room, for players who have come far enough.</summary>
    public static bool IsOffered => GameProgress.Instance?.LastLevelIndex >= GameConfig.SeasonAdsGachaLevel && (isSeasonAvailable || GameConfig.ForceSeasonAdsGacha);

    private static bool isSeasonAvailable => GameManager.Instance is { IsInSeasonRoom: true } && QuestManager.Instance is { IsCurrentCampaignRunning: true };

    /// <summary>Nobody has to wait for the next one any more, though there may be no video.</summary>
    internal static bool IsGiftDue => HasKey || GameProgress.Instance!.IsSeasonAdsGachaAvailable();

    internal static bool IsGiftReady => HasKey ? Hatch.IsOnline : IsGiftDue && IsVideoReady;

    /// <summary>A video was watched whose gift didn't come, since an answer was lost.</summary>
    private static bool HasKey => Inventory.Instance!.GetGachaTokens(ItemTypes.GachaTokenSeasonAds) > 0;

    private static bool IsVideoReady => Hatch.IsOnline && Hatch.Services is { } services && services.IsAdsReady(Video);

    private static PopupManager Popups => PopupManager.Instance!;

    public void UpdateView()
    {
        if (!m_theoreticalAdReported)
            GameAnalytics.UIAction("gift_button", "update_view", "", "from_island_menus");
        m_theoreticalAdReported = true;
        bool isDue = IsGiftDue, isReady = IsGiftReady;
        m_box.SetActive(IsOffered && (!isDue || isReady));
        if (!m_box.ActiveSelf)
            return;
        bool isVideoOffered = isReady && !HasKey;
        m_buttonPlay.SetActive(isVideoOffered);
        SetCountdownState(!isDue);
        if (isVideoOffered && !m_seasonAdReported)
            Hatch.Services!.Ads?.TrackEvent(Video, Lumet.Ads.EventType.Available);
        m_seasonAdReported = isVideoOffered;
        if (!isDue)
            m_countdownText.Text = TimeUtils.TimeLeftToString(SecondsLeft());
    }

    public void SetCountdownState(bool isCountdownState)
    {
        m_giftboxImage.Color = m_bgImage.Color = isCountdownState ? s_resting : Color.White;
        m_countdown.SetActive(isCountdownState);
    }

    public void OnPressed() => Watch();

    internal static void Watch()
    {
        if (!IsGiftReady)
            return;
        Sounds.ButtonPress();
        if (HasKey)
        {
            OpenGift(isVideoSeen: false);
            return;
        }

        GameManager.Instance?.AllowRebooting = false;
        Hatch.Services!.ShowVideoForReward(Video, () =>
        {
            GameManager.Instance?.AllowRebooting = true;
            OnVideoWatched();
        }, static () =>
        {
            GameManager.Instance?.AllowRebooting = true;
            TellError("TID_GACHA_ERROR_DESCRIPTION");
        });
    }

    /// <summary>The reward comes even if the player has left the room meanwhile.</summary>
    public static void OnVideoWatched() => OpenGift(isVideoSeen: true);

    private static void OpenGift(bool isVideoSeen)
    {
        Popups.StartRoutine(CoReward(isVideoSeen));
        AudioWrapper.Instance.PostEvent("ui_open_premium_chest");
    }

    /// <summary>Whole seconds until the next gift; the box and the season's screen count alike.</summary>
    internal static TimeSpan SecondsLeft() =>
        TimeSpan.FromSeconds(Math.Max(0, MathF.Round((float)GameProgress.Instance!.UntilNextSeasonAdsGacha().TotalSeconds, MidpointRounding.ToEven)));

    protected override void OnEnabled() => m_coUpdate = StartRoutine(CoUpdate());

    protected override void OnDestroyed() => m_coUpdate?.Stop();

    private IEnumerator CoUpdate()
    {
        while (true)
        {
            UpdateView();
            yield return Wait.Seconds(1);
        }
    }

    /// <summary>The server gives a key for the video, and takes it for a gift. Only when that has arrived do the counters follow.</summary>
    private static IEnumerator CoReward(bool isVideoSeen)
    {
        using var counters = Popups.StatusBar.HoldCounters();
        var wait = Popups.GetPopup<PopupWait>()!;
        wait.Open(showText: true, showSpinner: false);
        if (isVideoSeen)
            Inventory.Instance!.ApplyOperation(new Inventory.OperationVideoReward(Video));
        var status = new ServerAnswer<PlayerStatusResponse>(static handler => GameClient.Instance!.PlayerStatus(handler, false, "VideoRewardGacha"));
        yield return status;
        if (!status.HasFailed && HasKey)
        {
            var opened = new ServerAnswer<GachaTokenConsumeResponse>(static handler => GameClient.Instance!.ConsumeGachaToken(false, ItemTypes.GachaTokenSeasonAds, handler));
            yield return opened;
            yield return CoShowReward(opened.Response);
            yield break;
        }

        wait.Close();
        yield return wait.UntilClosed();
        TellError("TID_GACHA_ERROR_DESCRIPTION");
    }

    private static IEnumerator CoShowReward(GachaTokenConsumeResponse? response)
    {
        yield return Wait.Seconds(BeforeReward);
        var wait = Popups.GetPopup<PopupWait>()!;
        if (response?.giftItems is not [var gift, ..])
        {
            TellError("TID_GACHA_ERROR_DESCRIPTION_2");
            EventManager.SendSimpleEvent(Events.GachaOpeningFinished);
            wait.Close();
            yield break;
        }

        GameAnalytics.LogRewardsAnalytics(gift.type, gift.stringId, gift.count, gift.levelBoundType, "gacha_season_ads");
        wait.Close();
        var presenter = Popups.ChestUnboxer;
        presenter.PrepareForUnboxing("", ChestUnboxer.ChestSkeleton.Main);
        yield return presenter.CoGrantRewards([gift], radial: false);
        presenter.Cleanup();
    }

    private static void TellError(string textId) => Popups.GetPopup<PopupGenericError>()?.Open(textId, "TID_GACHA_ERROR_TITLE", showCustomerId: true);
}
