using System.Collections;
using Lumet;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.Services;

/// <summary>Adverts and promotion pages, each in a place of its own.</summary>
public sealed partial class HatchServices
{
    public const string PlacementNewsFeed = "NewsFeed.liveops";
    public const string PlacementCrossPromo = "NewsFeed.xp";
    public const string PlacementFanShop = "NewsFeed.cpl";
    public const string PlacementPortfolioPromo = "PortfolioPromo.default";
    public const string PlacementPauseMenuPromo = "NewsFeed.pause";
    public const string PlacementInterstitial = "LevelStartInterstitial.default";
    public const string PlacementInterstitialSurvey = "LevelStartInterstitial.Survey";
    public const string PlacementInterstitialRewarded = "LevelStartInterstitial.Rewarded";
    public const string PlacementVideoRewardGacha = "RewardVideo.default";
    public const string PlacementVideoRewardExtraTurns = "RewardVideo.extraturns";
    public const string PlacementVideoSeasonAdsGacha = "RewardVideo.seasonadsgacha";
    public const string PlacementVideoNightmareContinue = "RewardVideo.Nightmarecontinue";
    public const string PlacementVideoGetLife = "RewardVideo.GetLife";

    private const string KeyOfferedOnWayHome = "FILM_ON_WAY_HOME_OFFERED";
    private const float NarrowScreen = 0.5625f;
    private const float PageAspect = 0.59375f;
    private const float MuteSeconds = 0.5f;

    private static readonly TimeSpan s_restOnWayHome = TimeSpan.FromMinutes(30);

    private static readonly string[] s_fullScreenPlacements =
    [
        PlacementInterstitial, PlacementInterstitialSurvey, PlacementInterstitialRewarded, PlacementVideoRewardGacha,
        PlacementVideoRewardExtraTurns, PlacementVideoSeasonAdsGacha, PlacementVideoNightmareContinue, PlacementVideoGetLife,
    ];

    private readonly Dictionary<string, Ads.State> m_adsStates = [];
    private readonly Dictionary<string, Ads.RewardResult> m_adsRewardResults = [];
    private readonly Dictionary<string, int> m_adsNewContentCount = [];
    private readonly Dictionary<string, Ads.State> m_debugAdsStates = [];
    private readonly Dictionary<string, int> m_debugAdsNewContentCount = [];
    private bool m_isAdsInited;

    public void InitializeAds()
    {
        if (m_isAdsInited || Session == null)
            return;
        Ads = new Ads(Session);
        Ads.StartSession();
        m_adsStates.Clear();
        m_adsNewContentCount.Clear();
        var window = World.Screen;
        float aspect = window.Width / window.Height;
        float height = aspect < NarrowScreen ? 0.47f : 0.57f;
        float width = height * PageAspect / aspect;
        foreach (string placement in (string[])[PlacementNewsFeed, PlacementCrossPromo, PlacementFanShop])
            Ads.AddPlacementNormalized(placement, (1 - width) / 2, (1 - height) / 2, width, height);
        Ads.AddPlacementNormalized(PlacementPortfolioPromo, 0, 0, 1, 1);
        float pauseWidth = 0.67f * PageAspect / aspect;
        Ads.AddPlacementNormalized(PlacementPauseMenuPromo, (1 - pauseWidth) / 2, 0.13f, pauseWidth, 0.67f);
        foreach (string placement in s_fullScreenPlacements)
            Ads.AddPlacement(placement);
        Ads.SetStateChangedHandler((placement, state) =>
        {
            Log.Info($"[ADS STATE] {placement} : {state}");
            m_adsStates[placement] = state;
        });
        Ads.SetRewardResultHandler((placement, result, _) =>
        {
            Log.Info($"[ADS REWARD RESULT] {placement} : {result}");
            m_adsRewardResults[placement] = result;
        });
        Ads.SetNewContentHandler((placement, count) =>
        {
            Log.Info($"[ADS NEW CONTENT] {placement} : {count}");
            m_adsNewContentCount[placement] = count;
        });
        m_isAdsInited = true;
    }

    public bool ShowAds(string placement) => m_isAdsInited && Ads!.Show(placement);

    public void HideAds(string placement)
    {
        if (m_isAdsInited)
            Ads!.Hide(placement);
    }

    public bool IsAdsReady(string placement) => HasAdvert(placement) && !(placement == PlacementInterstitialRewarded && IsRestingOnWayHome);

    public bool IsAdsReadyOrHidden(string placement) => StateOf(placement) is Ads.State.Ready or Ads.State.Hidden;

    public bool IsAdsVisible(string placement) => StateOf(placement) == Ads.State.Shown;

    /// <summary>Whoever was asked on the way home whether they want to see a film has their peace for a while, whatever they answer.</summary>
    public void NoteOfferOnWayHome() => UserPrefs.Instance?.SetLong(KeyOfferedOnWayHome, GameProgress.Instance?.ServerUtcNow.Ticks ?? 0);

    /// <summary>How much in this place the player hasn't seen yet.</summary>
    public int GetAdsNewContentCount(string placement) =>
        m_debugAdsNewContentCount.TryGetValue(placement, out int set) ? set : m_adsNewContentCount.GetValueOrDefault(placement);

    public void ShowInterstitial(string placement, Action? onClose) => StartRoutine(CoShowInterstitial(placement, onClose));

    public void ShowInterstitialReward(string placement, Action? onComplete, Action? onFail) =>
        StartRoutine(CoShowForReward(nameof(CoShowInterstitial) + "Reward", placement, onComplete, onFail));

    public void ShowVideoForReward(string placement, Action? onComplete, Action? onFail) =>
        StartRoutine(CoShowForReward("CoShowVideoForReward", placement, onComplete, onFail));

    /// <summary>For testers: videos end at once and bring nothing.</summary>
    public bool DebugFailVideoReward { get; set; }

    public void DebugSetAdsReady(string placement, bool isReady) => m_debugAdsStates[placement] = isReady ? Ads.State.Ready : Ads.State.Hidden;

    public void DebugSetNewContentCount(string placement, int count) => m_debugAdsNewContentCount[placement] = count;

    public string DebugAdsStates() => string.Join('\n', m_adsStates.Select(static entry => $"{entry.Key} : {entry.Value}"));

    private static bool IsRestingOnWayHome => UserPrefs.Instance is { } prefs && GameProgress.Instance is { } progress
        && (progress.ServerUtcNow - new DateTime(prefs.GetLong(KeyOfferedOnWayHome))).Duration() < s_restOnWayHome;

    private bool HasAdvert(string placement) => StateOf(placement) == Ads.State.Ready;

    private Ads.State? StateOf(string placement) =>
        m_debugAdsStates.TryGetValue(placement, out var set) || m_adsStates.TryGetValue(placement, out set) ? set : null;

    private IEnumerator CoShowInterstitial(string placement, Action? onClose)
    {
        if (!Begin(nameof(CoShowInterstitial), placement))
        {
            onClose?.Invoke();
            yield break;
        }

        var ads = Ads;
        while (ads == Ads && m_adsStates.GetValueOrDefault(placement) is not (Ads.State.Hidden or Ads.State.Failed))
            yield return null;
        GameSpecificAudioMixer.UpdateAudioLevels(MuteSeconds);
        onClose?.Invoke();
    }

    /// <summary>Ends with the reward's result, and without one when the advert fails or the session it belongs to is over.</summary>
    private IEnumerator CoShowForReward(string name, string placement, Action? onComplete, Action? onFail)
    {
        m_adsRewardResults.Remove(placement);
        if (DebugFailVideoReward || !Begin(name, placement))
        {
            onFail?.Invoke();
            yield break;
        }

        var ads = Ads;
        while (ads == Ads && !m_adsRewardResults.ContainsKey(placement) && m_adsStates.GetValueOrDefault(placement) != Ads.State.Failed)
            yield return null;
        GameSpecificAudioMixer.UpdateAudioLevels(MuteSeconds);
        if (m_adsRewardResults.TryGetValue(placement, out var result) && result is Ads.RewardResult.RewardCompleted or Ads.RewardResult.RewardConfirmed)
            onComplete?.Invoke();
        else
            onFail?.Invoke();
    }

    /// <summary>Shows the advert and keeps the game quiet for it; answers whether there is one.</summary>
    private bool Begin(string name, string placement)
    {
        bool isReady = HasAdvert(placement);
        Log.Info($"{name} {placement} isReady={isReady}");
        if (!isReady)
            return false;
        GameSpecificAudioMixer.SetMusicOn(false, MuteSeconds);
        GameSpecificAudioMixer.SetSoundOn(false, MuteSeconds);
        if (ShowAds(placement))
            return true;
        GameSpecificAudioMixer.UpdateAudioLevels(MuteSeconds);
        return false;
    }

    private void CloseAds()
    {
        m_isAdsInited = false;
        m_adsStates.Clear();
        m_adsRewardResults.Clear();
        m_adsNewContentCount.Clear();
    }
}
