using System.Collections;
using System.Globalization;
using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Economy;
using Plumora.Game.Framework;
using Plumora.Game.Player;
using Plumora.Game.Services;
using ItemTypes = Plumora.Game.Player.Inventory.ItemTypes;

namespace Plumora.Game.LiveEvents;

/// <summary>The way from the roll to what it has brought. It counts only once the hatchling has landed.</summary>
public sealed partial class PopupTreasureHunt
{
    /// <summary>Units of the world in those of the interface.</summary>
    private const float Unit = 100;

    private const float JumpHeight = 0.5f;
    private const float SecondsBeforeSpinner = 3;

    public Vector3 hatchlingPositionOffset = new(0, 0.2f, 0);
    public float jumpAnimationDuration = 0.2f;
    public float bouncingDownDuration = 0.075f;
    public float bouncingUpDuration = 0.05f;
    public Vector3 bouncingOffset = new(0, 0.075f, 0);

    private readonly List<TreasureHuntRewardItem> m_rewardItemPool = [];

    private bool m_hatchlingJumping;
    private int m_diceRollValue;
    private int m_accumulatedPointInTurn;
    private bool m_waitingRefreshRoad;
    private bool m_isRoadMissing;

    public void OnClickGo()
    {
        Sounds.ButtonPress();
        if (!Connection.Check() || m_hatchlingJumping || m_inputBlock.ActiveSelf)
            return;
        if (!EventOffer.CheckRunning(IsHuntRunning) || Logic is not { } logic)
            Close();
        else if (logic.Dice > 0)
            StartRoutine(IE_RollDice(logic));
        else
            Popups.GetPopup<PopupGetMoreDice>()?.Open();
    }

    private static void Apply(Inventory.OperationBase operation) => Inventory.Instance!.ApplyOperation(operation);

    private IEnumerator IE_RollDice(TreasureHuntLogic logic)
    {
        m_inputBlock.SetActive(true);
        m_goButton.Interactable = false;
        try
        {
            var road = new HuntRoad(logic);
            if (road.IsPassed)
            {
                AskForRoad(road);
                yield return CoRefreshRoad();
                if (m_isRoadMissing)
                {
                    if (EventOffer.CheckRunning(IsHuntRunning))
                        Connection.TellMissing();
                    yield break;
                }
            }

            GameAnalytics.TreasureHuntAction("dice_roll", logic.StartTime, "");
            int pointsPerStep = logic.PointPerStep;
            m_diceRollValue = logic.RollDie();
            if (m_localRoadProgress + m_diceRollValue >= listNoteToMove.Count)
            {
                GameAnalytics.TreasureHuntAction("finish_lap", logic.StartTime, (logic.LapFinished + 1).ToString(CultureInfo.InvariantCulture));
                AskForRoad(road);
            }

            char look = "ABC"[LookRandom.Next(3)];
            m_dice.Object.SetActive(true);
            AudioWrapper.Instance.PostEvent("hunt_roll");
            var roll = m_dice.SetAnimation(0, $"Roll_{look}_To_{m_diceRollValue}", loop: false);
            while (roll is { IsComplete: false, IsEnded: false })
                yield return null;
            yield return IE_Jump(logic, m_diceRollValue, pointsPerStep);
        }
        finally
        {
            m_hatchlingJumping = false;
            if (IsAlive)
            {
                m_goButton.Interactable = true;
                m_dice.Object.SetActive(false);
                m_inputBlock.SetActive(false);
            }
        }
    }

    private IEnumerator IE_Jump(TreasureHuntLogic logic, int count, int pointsPerStep)
    {
        m_accumulatedPointInTurn = 0;
        m_hatchlingJumping = true;
        bool isLapFinished = false;
        GiftConfig.GiftBucketReward? gift = null;
        for (int i = 0; i < count; i++)
        {
            var from = m_hatchling.Rect.AnchoredPosition;
            m_localRoadProgress = Math.Max(m_localRoadProgress, -1) + 1;
            if (m_localRoadProgress >= listNoteToMove.Count)
            {
                m_localRoadProgress = 0;
                pointsPerStep++;
            }

            m_accumulatedPointInTurn += pointsPerStep;
            bool isLast = i == count - 1;
            // A new road comes while the hatchling stands on its first stone, which has no gift.
            gift = isLast ? listNoteToMove[m_localRoadProgress].Reward : null;
            yield return AnimateJumpFromTo(from, PlaceOn(m_localRoadProgress), isLast, isLast ? m_accumulatedPointInTurn : pointsPerStep);
            if (m_localRoadProgress != 0)
                continue;
            isLapFinished = true;
            yield return CoRefreshRoad();
        }

        OnFinishJumping(logic, gift);
        if (isLapFinished)
            yield return Wait.Seconds(2);
        yield return Wait.Seconds(0.82f);
    }

    private IEnumerator AnimateJumpFromTo(Vector2 from, Vector2 to, bool isLast, int score)
    {
        if (to.Y > from.Y)
            m_hatchling.IdleBack();
        else
            m_hatchling.Idle();
        for (float time = 0; time < jumpAnimationDuration; time += World.Time.Delta)
        {
            float passed = Math.Clamp(time / jumpAnimationDuration, 0, 1);
            m_hatchling.Rect.AnchoredPosition = Vector2.Lerp(from, to, passed) + new Vector2(0, JumpHeight * Unit * m_jumpCurve.Evaluate(passed));
            yield return null;
        }

        var step = listNoteToMove[m_localRoadProgress];
        bool hasReward = isLast && step.Reward != null;
        AudioWrapper.Instance.PostEvent(hasReward ? "hunt_gift" : "hunt_step");
        ShowJumpScore(score, isLast, hasReward);
        m_hatchling.Rect.AnchoredPosition = to;
        step.OnHatchlingGrounded(bouncingDownDuration, bouncingUpDuration);
        if (hasReward)
            step.ShowRewardAnim(Object);
        if (!isLast)
            yield break;
        m_hatchling.Object.MoveAnchored(to - new Vector2(bouncingOffset.X, bouncingOffset.Y) * Unit, bouncingDownDuration)
            .OnComplete(() => m_hatchling.Object.MoveAnchored(to, bouncingUpDuration));
        Object.Delay(bouncingDownDuration + bouncingUpDuration, m_hatchling.Idle);
    }

    private void ShowJumpScore(int score, bool isLast, bool hasReward)
    {
        var item = m_rewardItemPool.Find(static item => !item.IsShowing);
        if (item == null)
        {
            item = TreasureHuntRewardItem.Template.Copy<TreasureHuntRewardItem>(Object);
            item.Object.SetActive(false);
            m_rewardItemPool.Add(item);
        }

        item.Object.MakeLast();
        item.Rect.AnchoredPosition = PlaceOn(m_localRoadProgress) + m_board.Rect.AnchoredPosition;
        item.Transform.SetScale(0);
        item.ShowJumpScore(score, isLast, m_scoreFlyTarget, SetPointText, hasReward);
    }

    /// <summary>The server hears of it at once; the rank, and the board that opens by itself, need its answer.</summary>
    private void OnFinishJumping(TreasureHuntLogic logic, GiftConfig.GiftBucketReward? gift)
    {
        int factor = 1;
        if (gift != null)
        {
            PutSurpriseIntoChest(logic);
            if (gift.type == ItemTypes.TreasureHuntPointBoost)
            {
                factor = gift.min;
            }
            else
            {
                Apply(new Inventory.OperationAddItem(gift.type, gift.type == ItemTypes.LevelBoundInventoryItem ? gift.levelBound.ToString() : gift.stringId, gift.min));
                GameAnalytics.LogRewardsAnalytics(gift.type, gift.stringId, gift.min, gift.levelBound, "treasure_hunt_board");
            }

            new HuntRoad(logic).Take(m_localRoadProgress, listNoteToMove.Count);
        }

        Apply(new Inventory.OperationUpdateTreasureHuntPoint(factor * m_accumulatedPointInTurn));
        Apply(new Inventory.OperationAddItem(ItemTypes.TreasureHuntDice, "", -1));
        Apply(new Inventory.OperationUpdateTreasureHuntRoadProgress(m_localRoadProgress));
        GameClient.Instance?.PlayerStatus((error, _) =>
        {
            if (!IsAlive || IsClosed)
                return;
            RefreshInfo();
            if (error == GameRequestError.NoError)
                StartRoutine(CoShowFirstLeaderboard(logic));
        }, checkWallet: false, "TreasureHuntUpdateInfo");
        RefreshInfo();
    }

    private void PutSurpriseIntoChest(TreasureHuntLogic logic)
    {
        if (logic.PickChestRewardByWeight() is not { } surprise)
            return;
        int amount = logic.DrawAmount(surprise);
        Apply(surprise.type == ItemTypes.Outfit
            ? new Inventory.OperationAddOutfitToTreasureHuntChest(surprise.outfitRarity, surprise.outfitArea, surprise.duplication)
            : new Inventory.OperationAddRewardToTreasureHuntChest(surprise.type, surprise.type == ItemTypes.LevelBoundInventoryItem ? surprise.levelBound.ToString() : "", amount));
        ShowRandomReward(surprise, amount);
        logic.SetChestEmptyStatus(false);
    }

    private void ShowRandomReward(GiftConfig.GiftBucketReward reward, int amount)
    {
        m_randomRewardItem.At(0, 100);
        m_randomRewardItem.Object.SetActive(true);
        m_randomRewardItem.SetupUI(reward, amount, showCounter: true);
        m_randomRewardItem.FlyToChest(m_chest.Object, null);
    }

    /// <summary>Opens by itself after the first roll of each hunt, once whatever the player has opened meanwhile is closed.</summary>
    private IEnumerator CoShowFirstLeaderboard(TreasureHuntLogic logic)
    {
        bool isKnown = false;
        while (m_inputBlock.ActiveSelf || Popups.FrontPopup != this || Popups.ChestUnboxer.IsChestUnboxerOpening || m_rewardItemPool.Exists(static item => item.IsShowing))
        {
            isKnown |= Popups.IsPopupOpen<PopupTreasureHuntLeaderboard>();
            yield return null;
        }

        string hunt = logic.StartTime.ToString(CultureInfo.InvariantCulture);
        var progress = GameProgress.Instance!;
        if (logic.LeaderboardID.Length == 0 || progress.LastTreasureHuntLeaderboardStartTime == hunt || !IsOpened)
            yield break;
        progress.LastTreasureHuntLeaderboardStartTime = hunt;
        if (!isKnown)
            OpenLeaderboard(isAskedFor: false);
    }

    private void AskForRoad(HuntRoad road)
    {
        string lap = road.Lap;
        (m_waitingRefreshRoad, m_isRoadMissing) = (true, false);
        GameClient.Instance!.TreasureHuntRefreshRoad((error, _) =>
        {
            m_isRoadMissing = error != GameRequestError.NoError;
            if (m_isRoadMissing)
                road.Pass(lap);
            m_waitingRefreshRoad = false;
        });
    }

    /// <summary>Without an answer the old road stays, with what was taken from it, and is asked for again before the next roll.</summary>
    private IEnumerator CoRefreshRoad()
    {
        var wait = Popups.GetPopup<PopupWait>();
        var spinner = Object.Delay(SecondsBeforeSpinner, () => wait?.ShowOverlayWaitAPI());
        while (m_waitingRefreshRoad)
            yield return null;
        spinner.Cancel();
        if (wait is { IsAlive: true, IsClosed: false })
            wait.Close();
        if (!m_isRoadMissing)
            ShowLapBanner();
        UpdateBoardReward();
    }

    private void ShowLapBanner()
    {
        AudioWrapper.Instance.PostEvent("hunt_lap");
        m_textLapIncrease.SetActive(true);
        m_textLapIncrease.Transform.LocalScale = new Vector3(1, 0, 1);
        m_textLapIncrease.ScaleTo(1, 0.5f);
        Object.Delay(1.5f, () => m_textLapIncrease.ScaleTo(new Vector3(1, 0, 1), 0.5f));
        Object.Delay(2, () => m_textLapIncrease.SetActive(false));
    }

    private Vector2 PlaceOn(int step) => listNoteToMove[step].Rect.AnchoredPosition + new Vector2(hatchlingPositionOffset.X, hatchlingPositionOffset.Y) * Unit;
}
