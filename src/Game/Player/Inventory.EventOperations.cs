/*
 * Carries what levels, quests and events report as operations, each made of public fields, an
 * action text and a Run that plays the change on this device. A caller builds one with the full
 * constructor and hands it to Inventory.ApplyOperation, which applies it and logs it if its Result
 * is Succeed. Level results change items and the peak league; the others pass their values to the
 * quest or mini event logic that is running. Where a Run here returns false, it has changed
 * nothing.
 */
using Plumora.Game.Competitions;
using Plumora.Game.LiveEvents;
using Plumora.Game.Quests;

namespace Plumora.Game.Player;

/// <summary>What levels, quests and events report; some of it shows at once on this device.</summary>
public sealed partial class Inventory
{
    /// <summary>The result of a level.</summary>
    public class OperationLevel : OperationBase
    {
        public bool isComplete;
        public int levelIndex;
        public int collectedCount;
        public int campaignTokenCount;
        public string? questId;
        public string? campaignId;
        public int collectEventTokens;
        /// <summary>
        /// The league progress that this level leads to, worked out when the operation is made,
        /// before Run raises the progress.
        /// </summary>
        public int peakLevelIndex;
        public EventScore[] eventScores = [];

        /// <summary>
        /// Leaves action and the fields as they are declared, to be filled in afterwards; the other
        /// constructor is the one for a new report.
        /// </summary>
        public OperationLevel()
        {
        }

        public OperationLevel(bool isComplete, int levelIndex, int collectedCount, int campaignTokenCount, string? questId, string? campaignId,
            int collectEventTokens, int peakTokens)
        {
            action = "level";
            this.isComplete = isComplete;
            this.levelIndex = levelIndex;
            this.collectedCount = collectedCount;
            this.campaignTokenCount = campaignTokenCount;
            this.questId = questId;
            this.campaignId = campaignId;
            this.collectEventTokens = collectEventTokens;
            // With progress 4 and 2 tokens this is 6. Without a league manager -1 stands in for
            // the progress, so 0 tokens give -1 and 2 give 1.
            peakLevelIndex = peakTokens + (PeakLeagueManager.Instance?.Progress ?? -1);
            if (peakTokens >= 1)
                eventScores = [new EventScore { eventId = PeakLeagueManager.Instance?.GetLeagueId() ?? "", score = peakTokens }];
        }

        protected override bool Run(ItemList items, bool show)
        {
            // EnsureConsumableItem comes first so that there is a counter to add to, also for a
            // player who has none yet.
            items.AddCount(items.EnsureConsumableItem(ItemTypes.BirdCoin, 0), collectedCount, show);
            // Tokens of a campaign that has no item yet come with the server's next answer.
            if (campaignTokenCount > 0 && items.First(ItemTypes.CampaignToken, campaignId) is { } tokens)
                items.AddCount(tokens, campaignTokenCount, show);
            // The league may have changed since the operation was made, for instance when it is
            // applied again over a server's answer. A score for another league id is then skipped,
            // so old tokens can't count for the new one.
            foreach (var score in eventScores)
            {
                if (PeakLeagueManager.Instance is { } league && score.eventId == league.GetLeagueId())
                    league.IncreaseProgress(score.score);
            }

            return true;
        }
    }

    public class OperationDig : OperationBase
    {
        public int cellDig;
        public string? questId;

        public OperationDig()
        {
        }

        public OperationDig(int cellDig, string questId)
        {
            action = "Dig";
            this.cellDig = cellDig;
            this.questId = questId;
        }

        protected override bool Run(ItemList items, bool show)
        {
            // All conditions are checked before anything is dug: the active quest must be a digger
            // quest, the very one that the operation names, and the cell must exist. With a count
            // of 9, cells 0 to 8 pass and 9 returns false.
            if (QuestManager.Instance?.GetActiveCompleteLevelsQuest() is not { questType: QuestType.Digger } quest || quest.uniqueId != questId
                || quest.Objective is not DiggerObjective objective || cellDig < 0 || cellDig >= objective.count)
            {
                return false;
            }

            objective.DigHole(cellDig);
            return true;
        }
    }

    public class OperationContinueDream : OperationBase
    {
        public string? towerSessionId;
        public int towerOutcome;
        public int towerAdsWatched;

        public OperationContinueDream()
        {
        }

        public OperationContinueDream(string towerSessionId, int towerOutcome, int towerAdsWatched)
        {
            // The action text differs from the class name; finding one by the other doesn't work,
            // and renaming the class must not touch it.
            action = "AdvanceTowerFortune";
            this.towerSessionId = towerSessionId;
            this.towerOutcome = towerOutcome;
            this.towerAdsWatched = towerAdsWatched;
        }

        protected override bool Run(ItemList items, bool show)
        {
            // A session that has been replaced since has another id; it keeps its rewards and
            // outcome untouched.
            if (MiniEventManager.Instance?.DreamLogic is not { } logic || logic.GetCurrentSession() is not { } session || session.id != towerSessionId)
                return false;
            // The reward is that of the outcome still current, so it has to be collected before
            // towerOutcome is written below; the other way round, GetCurrentOutcome could already
            // answer for the new outcome.
            if (logic.GetCurrentOutcome()?.mainReward is { } reward)
                session.rewards.Add(reward);
            session.outcome = towerOutcome;
            // Both values replace the old ones, so the number of ads has to be the session's
            // total, not the latest addition.
            session.adsWatched = towerAdsWatched;
            return true;
        }
    }

    public class OperationUpdateRaidProgress : OperationBase
    {
        public int levelIndex;
        public bool isRepeatRoad;

        public OperationUpdateRaidProgress()
        {
        }

        public OperationUpdateRaidProgress(int levelIndex, bool isRepeatRoad)
        {
            action = "UpdateRaidProgress";
            this.levelIndex = levelIndex;
            this.isRepeatRoad = isRepeatRoad;
        }

        protected override bool Run(ItemList items, bool show)
        {
            if (MiniEventManager.Instance?.RaidLogic is not { } logic)
                return false;
            // The flag chooses which of two setters gets levelIndex: true takes the bonus one.
            if (isRepeatRoad)
                logic.SetBonusLevelIndex(levelIndex);
            else
                logic.SetLevelIndex(levelIndex);
            return true;
        }
    }

    public class OperationUpdatePiggyBankProgress : OperationBase
    {
        public int progress;

        public OperationUpdatePiggyBankProgress()
        {
        }

        public OperationUpdatePiggyBankProgress(int progress)
        {
            action = "UpdatePiggyBankProgress";
            this.progress = progress;
        }

        protected override bool Run(ItemList items, bool show)
        {
            if (MiniEventManager.Instance?.PiggyBankLogic is not { } logic)
                return false;
            logic.UpdatePiggyBankProgress(progress);
            return true;
        }
    }

    public class OperationUpdateRaidToken : OperationBase
    {
        public int tokenAmount;

        public OperationUpdateRaidToken()
        {
        }

        public OperationUpdateRaidToken(int tokenAmount)
        {
            action = "UpdateRaidToken";
            this.tokenAmount = tokenAmount;
        }

        protected override bool Run(ItemList items, bool show)
        {
            if (MiniEventManager.Instance?.RaidLogic is not { } logic)
                return false;
            logic.AddRaidToken(tokenAmount);
            return true;
        }
    }

    public class OperationUpdateGrandPrixPoint : OperationBase
    {
        public int point;

        public OperationUpdateGrandPrixPoint()
        {
        }

        public OperationUpdateGrandPrixPoint(int point)
        {
            action = "UpdateGrandPrixPoint";
            this.point = point;
        }

        protected override bool Run(ItemList items, bool show)
        {
            if (MiniEventManager.Instance?.MicroMissionLogic is not { } logic)
                return false;
            logic.UpdateGrandPrixPoint(point);
            return true;
        }
    }

    public class OperationUpdateColorPartyProgress : OperationBase
    {
        public int point;

        public OperationUpdateColorPartyProgress()
        {
        }

        public OperationUpdateColorPartyProgress(int point)
        {
            action = "UpdateColorPartyProgress";
            this.point = point;
        }

        protected override bool Run(ItemList items, bool show)
        {
            if (MiniEventManager.Instance?.ColorPartyLogic is not { } logic)
                return false;
            logic.UpdateColorPartyPoint(point);
            return true;
        }
    }

    public class OperationUpdateTreasureHuntRoadProgress : OperationBase
    {
        public int index;

        public OperationUpdateTreasureHuntRoadProgress()
        {
        }

        public OperationUpdateTreasureHuntRoadProgress(int index)
        {
            action = "UpdateTreasureHuntRoadProgress";
            this.index = index;
        }

        protected override bool Run(ItemList items, bool show)
        {
            // The report succeeds with or without treasure hunt logic on this device; the raid and
            // piggy bank operations return false in that case.
            MiniEventManager.Instance?.TreasureHuntLogic?.SetRoadProgress(index);
            return true;
        }
    }

    public class OperationUpdateTreasureHuntPoint : OperationBase
    {
        public int point;

        public OperationUpdateTreasureHuntPoint()
        {
        }

        public OperationUpdateTreasureHuntPoint(int point)
        {
            action = "UpdateTreasureHuntPoint";
            this.point = point;
        }

        protected override bool Run(ItemList items, bool show)
        {
            // The point is handed over as an increase, while the road index above is set as a
            // position.
            MiniEventManager.Instance?.TreasureHuntLogic?.AddPoint(point);
            return true;
        }
    }
}
