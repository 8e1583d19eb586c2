using System.Collections;
using System.Numerics;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Competitions;
using Plumora.Game.Debug;
using Plumora.Game.Framework;
using Plumora.Game.Island;
using Plumora.Game.Player;

namespace Plumora.Game.Level;

/// <summary>The level is won: what it has brought, where that comes from, and the way on.</summary>
public sealed partial class PopupLevelComplete : PopupBase
{
    private const string BirdSong = "birds_song";
    private const float CountSeconds = 1;

    private LevelPayout m_payout = new();
    private int m_leagueScore;
    private int m_streakCampaignTokens;
    private Action? m_onGoToDeco;
    private Action? m_onGoToNextLevel;
    private Routine? m_scoreLoop;
    private bool m_goToDecoTapped;
    private bool m_hasStatusBar;
    private bool m_leavesWithScreen;

    public static bool IsQuestMode => Game is { CurrentGamePlayMode: GamePlayMode.Event };

    private static GameManager? Game => GameManager.Instance;

    private int Coins => m_payout.bonusCoin + m_payout.outfitCoins + m_payout.levelCoins;

    private int Feathers => m_leagueScore + m_payout.outfitCampaignTokens + m_streakCampaignTokens + m_payout.bonusFeather;

    private bool IsForcedFlow => Game?.IsForcedFlowLevel(m_payout.level) ?? false;

    public PopupLevelComplete UpdateModel(LevelPayout payout)
    {
        m_payout = payout;
        m_leagueScore = payout.leagueScore - payout.streakCampaignTokens;
        m_streakCampaignTokens = payout.streakCampaignTokens;
        return this;
    }

    public void Open(Action onGoToDeco, Action onGoToNextLevel)
    {
        (m_onGoToDeco, m_onGoToNextLevel) = (onGoToDeco, onGoToNextLevel);
        Open();
    }

    public override void OnBackButtonPress()
    {
        AudioWrapper.Instance.PostEvent("ui_back");
        if (IsForcedFlow)
            OnGoToNextLevel();
        else
            OnGoToDeco();
    }

    /// <summary>There is nothing behind it to go back to.</summary>
    public override void OnOverlayTapped() { }

    public void EnsureScoreLoopIsStopped()
    {
        m_scoreLoop?.Stop();
        m_scoreLoop = null;
    }

    public override void DebugOpen() => UpdateModel(new LevelPayout
    {
        level = 11, levelCoins = 72, outfitCoins = 45, outfitCampaignTokens = 4, leagueScore = 30, isFirstTry = true, bonusCoin = 12, bonusFeather = 6,
        tokens =
        [
            new LevelTokens("Sand", "collect/bucket", 128), new LevelTokens("Shells", "pieces/token_bingo", 3) { Bonus = 1 },
            new LevelTokens("Colours", "colorParty/drop", 246), new LevelTokens("Dice", "icons/treasure_hunt_dice", 5),
        ],
    }).Open(static () => { }, static () => { });

    protected override void OnCreate()
    {
        base.OnCreate();
        EventManager.ConnectFor(this, Framework.Events.InGameTransitionFillsScreen, OnExitAnimationHalfway);
    }

    protected override void UpdateView()
    {
        m_goToDecoTapped = false;
        m_titleController.Refresh();
        m_decoration.Refresh();
        UpdateTitle();
        AudioWrapper.Instance.PostEvent(m_audioEventOnLevelCompletedFireworks);
        ShowCounters();
        AddPages();
        m_buttonGoToDeco.Object.SetActive(!IsForcedFlow);
        m_buttonGoToDeco.Content!.Object.GetBelow<Label>(includeHidden: true)!.SetText(LevelRoad.Current.WayOutTextId);
        m_buttonGoToNextLevel.Object.SetActive(IsForcedFlow || AllowNextLevelButton);
        FindPlace();
        NoteNextHatchling();
    }

    protected override void OnEnterOpening()
    {
        base.OnEnterOpening();
        m_scoreLoop = StartRoutine(CountScores());
        if (PopupManager.Instance!.Companion<IslandStatusBar>() is not { } bar)
            return;
        m_hasStatusBar = true;
        bar.PushState();
        bar.Object.SetActive(true);
        PopupManager.Instance.BringStatusBarToFront();
        bar.PresetDefault();
        bar.DisplayCoins(IslandStatusBar.Column.Right);
        bar.DisplayLife(IslandStatusBar.Column.Disable);
        bar.DisplayGems(IslandStatusBar.Column.Disable);
    }

    protected override void OnEnterOpened()
    {
        base.OnEnterOpened();
        // The window may have changed while it slid in.
        Rect.LocalPosition = new Vector3(m_place, 0);
        StartRoutine(Celebrate());
        AudioWrapper.Instance.PostEvent(BirdSong, Object);
        if (PopupManager.Instance is not { DebugPanelIsAutoInput: true })
            return;
        if (GameProgress.Instance?.LastLevelIndex < Game?.LevelsCount)
            OnGoToNextLevel();
        else
            OnGoToDeco();
    }

    protected override void OnEnterClosing()
    {
        base.OnEnterClosing();
        AudioWrapper.Instance.StopEvent(BirdSong, Object);
        EnsureScoreLoopIsStopped();
    }

    protected override void OnExitClosing()
    {
        PutStatusBarBack();
        m_onGoToDeco = m_onGoToNextLevel = null;
        PopupManager.Instance?.Companion<IslandStatusBar>()?.CounterUpdateSuspended = false;
        base.OnExitClosing();
    }

    private void UpdateTitle()
    {
        int number = 1 + LevelRoad.Current.ShownIndex(m_payout.level);
        m_levelNumberLabel.SetText(() => LevelDecoration.TitleOf(number));
        m_decoration.ShowNumber(number);
    }

    /// <summary>The way home leads to who moves in next, if this level has brought them.</summary>
    private void NoteNextHatchling()
    {
        int level = m_payout.level + 1;
        if (Game is not { CurrentGamePlayMode: GamePlayMode.Saga } game || PeakLeagueManager.Instance?.Progress >= 1)
            return;
        if (GameConfig.CalculateNextHatchlingUnlockForLevel(level) is not { hatchling: { } hatchling } next || next.unlockLevel > level)
            return;
        game.LastUnlockedHatchling = hatchling;
        game.RoomIndex = GameConfig.CalculateHatchlingRoomIndex(hatchling);
    }

    private IEnumerator CountScores()
    {
        int coins = Coins;
        Game?.SetLeagueScore(Feathers);
        m_coinCounter.AnimateTokenTowardsValue(0, coins, CountSeconds);
        if (Feathers > 0)
            m_campaignTokenCounter.AnimateTokenTowardsValue(0, Feathers, CountSeconds);
        foreach (var (counter, amount) in m_tokenCounters)
            counter.AnimateTokenTowardsValue(0, amount, CountSeconds);
        yield return Wait.Seconds(CountSeconds);
        // On a slow machine it may still be on its way up, and the coins would come from below the screen.
        while (IsOpening)
            yield return null;
        if (m_hasStatusBar && coins > 0)
            m_flyingCoins.Play(coins);
        m_scoreLoop = null;
    }

    private IEnumerator Celebrate()
    {
        while (IsOpened && !m_goToDecoTapped)
        {
            HudEffect.PlayAt("firework", LookRandom.Range(0.08f, 0.92f), LookRandom.Range(0.67f, 0.89f), "Popups");
            yield return Wait.RealSeconds(LookRandom.Range(0.35f, 0.9f));
        }
    }
}
