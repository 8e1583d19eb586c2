using System.Collections;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Framework;
using Plumora.Game.Island;
using Plumora.Game.Player;
using srv;

namespace Plumora.Game.Quests;

/// <summary>A field of sand with keys in it. Each won level lets the player dig once.</summary>
public sealed partial class DigQuestSceneController : QuestSceneController
{
    private QuestDigGrid m_digGrid = null!;

    /// <summary>The player chooses where to dig.</summary>
    private bool m_state_digMode;

    /// <summary>The dig, or the chest, is done with.</summary>
    private bool m_state_digCompleted;

    /// <summary>A dig has failed in this scene, so the next one waits until the player asks for it.</summary>
    private bool m_state_digFailedDueToConnection;

    private bool m_state_newKeyFound;

    private Routine? m_steps;

    /// <summary>The holes that the player has seen, as the quest writes them.</summary>
    private long m_seenBits;

    public bool ActionInProgress { get; private set; }

    public override ChestType ChestType => QuestManager.Instance?.CurrentCampaignData switch
    {
        null => ChestType.EventDig,
        { IsOffSeason: true } => ChestType.OffSeasonDig,
        _ => ChestType.SeasonDig,
    };

    public int ShovelCount => Quest?.DiggerObjective.ShovelsCount() ?? 0;

    public int KeyCount => Quest?.DiggerObjective.FoundKeysCount() ?? 0;

    public int MaxKeyCount => Quest?.DiggerObjective.MaxKeysCount() ?? 0;

    public bool IsQuestCompleted => KeyCount >= MaxKeyCount;

    public bool HasQuestLevelsToPlay => Quest is { } quest && quest.CurrentLevelIndex < quest.Objective.count;

    private DiggerQuest? Quest => (DiggerQuest?)ActiveQuest;

    private static IslandStatusBar StatusBar => Popups.StatusBar;

    public bool IsHoleDug(int index) => Quest?.DiggerObjective.IsHoleDug(index) == true;

    public override void OnAfterRewardingCompleted(GachaGiftItem[] items, GachaGiftItem[] extraItems)
    {
        m_state_digCompleted = true;
        if (QuestManager.Instance is { IsCurrentCampaignRunning: true })
            StartRoutine(RevealRemainingItemsAndThenExit(extraItems));
        else
            m_ui.ExitScene(showHub: false);
    }

    public override void CleanUp() => m_state_digMode = false;

    public void OnTileTapped(int index)
    {
        if (ActionInProgress || IsHoleDug(index) || Quest is not { IsActive: true })
            return;
        if (m_state_digMode)
        {
            Log.Info("Digging tile " + index);
            StartRoutine(CoDigCell(index));
        }
        else if (HasQuestLevelsToPlay)
        {
            m_ui.OnLevelButtonPressed();
        }
        else if (ShovelCount > 0)
        {
            StartRoutine(EnterDigMode());
        }
    }

    public IEnumerator ReactToLastLevelResult(GameManager.LevelResult lastResult)
    {
        using (new InputHold())
        {
            switch (lastResult)
            {
                case GameManager.LevelResult.Fail:
                    m_eventHatchling.PlayFailureAnimation();
                    yield return Wait.Seconds(2);
                    m_eventHatchling.PlayJumpAnimation();
                    yield return Wait.Seconds(1);
                    break;
                case GameManager.LevelResult.Win:
                    m_ui.TriggerLevelCompleteEffects();
                    m_eventHatchling.PlaySuccessAnimation();
                    yield return Wait.Seconds(m_eventHatchling.AnimDurationCheer * 2);
                    break;
                default:
                    yield return null;
                    break;
            }

            m_eventHatchling.PlayLoopIdle();
        }
    }

    /// <summary>Digs as long as there is one, then the chest or the next level.</summary>
    public IEnumerator CheckNextPossibleStep()
    {
        bool isOfferDue = ActiveQuest is { IsExpired: false };
        while (true)
        {
            if (ShovelCount >= 1 && !m_state_digFailedDueToConnection)
            {
                yield return EnterDigMode();
            }
            else if (ShovelCount >= 1 && !HasQuestLevelsToPlay)
            {
                // A tap on a cell goes on.
            }
            else if (isOfferDue && ShovelCount < 1 && KeyCount < MaxKeyCount)
            {
                EventManager.SendSimpleEvent(Events.TriggerIslandOffers);
                isOfferDue = false;
            }
            else
            {
                LeaveDigging();
                yield break;
            }

            yield return null;
        }
    }

    public IEnumerator EnterDigMode()
    {
        Log.Info("Entering dig mode");
        m_ui.HideAllButtons();
        string howMany = ShovelCount > 1 ? StringUtils.Format(Localizer.Localize("TID_YOU_HAVE_X_EXTRA_DIGS"), ShovelCount) : Localizer.Localize("TID_CHOOSE_A_TILE");
        m_ui.SetOnScreenPrompt(true, Localizer.Localize("TID_WHERE_TO_DIG"), howMany);
        var bar = StatusBar;
        bar.PushState();
        try
        {
            bar.GemShopButton.Object.SetActive(false);
            SetChestTappable(false);
            m_digGrid.ShowHighlight();
            m_state_digCompleted = false;
            m_state_digMode = true;
            var watch = StartRoutine(CoDigExpireCheck());
            while (!m_state_digCompleted)
                yield return null;
            watch.Stop();
        }
        finally
        {
            // Whichever way the scene is left.
            bar.PopState();
        }

        m_state_digMode = false;
        SetChestTappable(true);
        m_ui.ShowAllButtons();
    }

    protected override void OnFirstRun() => StartRoutine(CoStart());

    protected override void Tick()
    {
        if (Quest != null && !HasQuestLevelsToPlay)
            m_ui.PlayButtonVisible = false;
        if (m_steps != null && !ActionInProgress && Quest is { DiggerObjective.fieldBits: var dug } && dug != m_seenBits)
            ShowLostDigs(dug);
    }

    private IEnumerator CoStart()
    {
        ActiveQuest = GameManager.Instance!.CurrentQuest as DiggerQuest;
        if (Quest is not { } quest)
        {
            GameManager.Instance.GoToIsland(fromLevel: false, fromQuestIsland: true);
            yield break;
        }

        var surroundings = QuestScenery.AddBackground(QuestType.Digger);
        foreach (var place in m_bank)
            QuestScenery.ClearAround(surroundings, place);
        m_ui.ShowAllButtons();
        m_ui.QuestChest?.Setup(MaxKeyCount, KeyCount);
        m_digGrid = World.Scenes.FindComponent<QuestDigGrid>()!;
        m_digGrid.Setup([.. Enumerable.Range(0, quest.Objective.levelNames.Length).Select(IsHoleDug)]);
        m_digGrid.OnTileTapped += OnTileTapped;
        m_eventHatchling.Transform.LocalPosition = m_hatchlingIdlePosition;
        while (Popups.Transition.IsActive)
            yield return null;
        m_ui.FeatureButtons.Arrive();
        yield return IslandEntryEvents.CoRunLeagueEvents(m_ui.LeagueButton);
        if (quest.CurrentLevelIndex == 0 && GameProgress.Instance!.LastStartedQuest != quest.uniqueId)
        {
            GameProgress.Instance.LastStartedQuest = quest.uniqueId;
            Explain(quest);
        }

        yield return ReactToLastLevelResult(GameManager.Instance.LastLevelResult);
        m_steps = StartRoutine(CheckNextPossibleStep());
        StartRoutine(ExpireCheck());
    }

    /// <summary>A dig without an answer is told of by the next status, and so is its key.</summary>
    private void ShowLostDigs(long dug)
    {
        m_seenBits = dug;
        int[] lost = [.. m_digGrid.BuildListOfUndugTiles().Where(IsHoleDug)];
        if (lost.Length == 0)
            return;
        foreach (int cell in lost)
            m_digGrid.SetHoleDug(cell, true);
        m_ui.QuestChest?.Setup(MaxKeyCount, KeyCount);
        if (m_steps is { IsRunning: false } && IsQuestCompleted)
            m_steps = StartRoutine(CheckNextPossibleStep());
    }

    private void LeaveDigging()
    {
        if (IsQuestCompleted)
        {
            StartRoutine(BeginChestOpening());
            return;
        }

        m_ui.ShowAllButtons();
        if (!PopupScheduler.ShowCrossPromoOnNextMetaOpen)
            return;
        PopupScheduler.ShowCrossPromoOnNextMetaOpen = false;
        Popups.GetPopup<PopupCrossPromo>()?.Open();
    }

    private void SetChestTappable(bool isTappable)
    {
        if (ChestInstance?.GetBelow<IslandTappableObjectController>(includeHidden: true) is { } chest)
            chest.Interactable = isTappable;
    }

    private IEnumerator BeginChestOpening()
    {
        using (new InputHold())
        {
            ActionInProgress = true;
            yield return AnimateJumpFromTo(m_eventHatchling.Transform.LocalPosition, m_hatchlingGoalPosition);
            m_eventHatchling.PlayLoopingCheeringAnimation();
            m_ui.ShowTapHint();
            yield return Wait.Seconds(1);
        }

        ActionInProgress = false;
        m_state_digCompleted = false;
        var watch = StartRoutine(CoDigExpireCheck());
        while (!m_state_digCompleted)
            yield return null;
        watch.Stop();
    }

    /// <summary>What lay in the cells that nobody dug.</summary>
    private IEnumerator RevealRemainingItemsAndThenExit(GachaGiftItem[] items)
    {
        var bar = StatusBar;
        bar.PushState();
        try
        {
            bar.PresetFull();
            using (bar.HoldCounters())
            using (new InputHold())
            {
                foreach (var (cell, item) in m_digGrid.BuildListOfUndugTiles().Zip(items))
                {
                    Uncover(cell);
                    m_ui.ChestUnboxer.Object.SetActive(true);
                    yield return m_ui.ChestUnboxer.CoUndigRewardsFast(m_digGrid, cell, [item], m_ui.UICamera);
                    yield return Wait.Seconds(0.8f);
                }
            }
        }
        finally
        {
            bar.PopState();
        }

        m_ui.ExitScene(showHub: true);
    }

    private void Uncover(int cell)
    {
        m_digGrid.SetHoleDug(cell, true);
        m_treasureFoundParticleEffect.Copy(Object).Transform.Position = m_digGrid.GetTilePosition(cell);
    }

    /// <summary>Once a second, while the player digs or should open the chest.</summary>
    private IEnumerator CoDigExpireCheck()
    {
        bool isInCampaign = ActiveQuest is { groupId.Length: > 0 };
        while (ActiveQuest is { IsExpired: false } && (!isInCampaign || QuestManager.Instance is { IsCurrentCampaignRunning: true }) || m_ui.IsRewarding || ActionInProgress)
            yield return Wait.Seconds(1);
        m_state_digMode = false;
        SetChestTappable(true);
        m_ui.SetOnScreenPrompt(false, "", "");
        m_ui.ShowAllButtons();
        yield return CoEnd();
    }
}
