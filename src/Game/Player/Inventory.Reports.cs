/*
 * Defines the operations that carry figures to the server and have no Run of their own here: each
 * gives OperationReport an action text and, where needed, public fields. The full constructors
 * fill these in; the parameterless ones beside them leave them for whoever fills them later. Like
 * other operations they are meant for Inventory.ApplyOperation, which logs them when they succeed.
 * Member names belong to the message, so renaming one changes what the server is told.
 */
using Plumora.Game.Economy;
using Plumora.Game.Hatchlings;

namespace Plumora.Game.Player;

/// <summary>Operations that only tell the server what happened.</summary>
public sealed partial class Inventory
{
    /// <summary>The member's name is the server's; it holds the progress.</summary>
    public class OperationUpdateSuperStreakProgress : OperationReport
    {
        public int levelIndex;

        public OperationUpdateSuperStreakProgress()
        {
        }

        public OperationUpdateSuperStreakProgress(int progress)
        {
            // Shorter than the class name: the text is written by hand, so renaming the class
            // leaves the message alone.
            action = "SuperStreakProgress";
            levelIndex = progress;
        }
    }

    /// <summary>The member's name is the server's; it holds the streak.</summary>
    public class OperationUpdateGlintGeneratorStreak : OperationReport
    {
        public int levelIndex;

        public OperationUpdateGlintGeneratorStreak()
        {
        }

        public OperationUpdateGlintGeneratorStreak(int streak)
        {
            action = "UpdateGlintGeneratorStreak";
            levelIndex = streak;
        }
    }

    public class OperationGenerateReliefThreshold : OperationReport
    {
        public string? levelType;
        public int threshold;

        public OperationGenerateReliefThreshold()
        {
        }

        public OperationGenerateReliefThreshold(string levelType, int threshold)
        {
            // Here the action ends in Operation, as in OperationUpdateLevelPassrate but not in the
            // other reports; the texts follow no common rule, so copy rather than derive them.
            action = "GenerateReliefThresholdOperation";
            this.levelType = levelType;
            this.threshold = threshold;
        }
    }

    public class OperationUpdateLevelPassrate : OperationReport
    {
        public int levelIndex;
        public int passRate;

        public OperationUpdateLevelPassrate()
        {
        }

        public OperationUpdateLevelPassrate(int levelIndex, int passRate)
        {
            action = "UpdateLevelPassrateOperation";
            this.levelIndex = levelIndex;
            this.passRate = passRate;
        }
    }

    public class OperationUpdateDiveProgress : OperationReport
    {
        public int diveLevelIndex;

        public OperationUpdateDiveProgress()
        {
        }

        public OperationUpdateDiveProgress(int diveLevelIndex)
        {
            action = "UpdateDiveProgress";
            this.diveLevelIndex = diveLevelIndex;
        }
    }

    /// <summary>
    /// Sends whatever number it is given: passing 3 reports 3, so a reset depends on the value that
    /// the caller chooses.
    /// </summary>
    public class OperationResetLastHatchlingLevelAttempts : OperationReport
    {
        public int diveLastLevelAttempt;

        public OperationResetLastHatchlingLevelAttempts()
        {
        }

        public OperationResetLastHatchlingLevelAttempts(int diveLastLevelAttempt)
        {
            action = "UpdateDiveLevelAttempt";
            this.diveLastLevelAttempt = diveLastLevelAttempt;
        }
    }

    public class OperationUpdateBattlePassProgress : OperationReport
    {
        /// <summary>
        /// The only constructor takes nothing, so action is set however the object is made.
        /// </summary>
        public OperationUpdateBattlePassProgress() => action = "UpdateBattlePassProgress";
    }

    public class OperationUpdateMicroMissionProgress : OperationReport
    {
        /// <summary>
        /// The count below means this mission, so the two are set together.
        /// </summary>
        public int microMissionIndex;
        public int count;

        public OperationUpdateMicroMissionProgress()
        {
        }

        public OperationUpdateMicroMissionProgress(int microMissionIndex, int count)
        {
            action = "UpdateMicroMissionProgress";
            this.microMissionIndex = microMissionIndex;
            this.count = count;
        }
    }

    public class OperationAddRewardToTreasureHuntChest : OperationReport
    {
        /// <summary>
        /// Kept as the enum, whereas the outfit report below turns its enums into texts.
        /// </summary>
        public ItemTypes itemType;
        public string? stringId;
        public int count;

        public OperationAddRewardToTreasureHuntChest()
        {
        }

        public OperationAddRewardToTreasureHuntChest(ItemTypes itemType, string stringId, int count)
        {
            action = "AddRewardToTreasureHuntChest";
            this.itemType = itemType;
            this.stringId = stringId;
            this.count = count;
        }
    }

    public class OperationAddOutfitToTreasureHuntChest : OperationReport
    {
        public string? outfitRarity;
        public string? outfitArea;
        public string? duplication;

        public OperationAddOutfitToTreasureHuntChest()
        {
        }

        public OperationAddOutfitToTreasureHuntChest(OutfitInfo.Rarity2 outfitRarity, GiftConfig.OutfitArea outfitArea, GiftConfig.Duplication duplication)
        {
            action = "AddOutfitToTreasureHuntChest";
            // ToString gives the member's name, not its number. Renumbering these enums therefore
            // leaves the message as it is, but renaming a member changes it; a value that has no
            // name would come out as digits.
            this.outfitRarity = outfitRarity.ToString();
            this.outfitArea = outfitArea.ToString();
            this.duplication = duplication.ToString();
        }
    }

    public class OperationUpdateTreasureHuntStreak : OperationReport
    {
        public int progress;

        public OperationUpdateTreasureHuntStreak()
        {
        }

        public OperationUpdateTreasureHuntStreak(int progress)
        {
            action = "UpdateTreasureHuntStreak";
            this.progress = progress;
        }
    }

    public class OperationStepUpOfferProgress : OperationReport
    {
        public int levelIndex;
        public string? stepUpOfferId;

        public OperationStepUpOfferProgress()
        {
        }

        /// <summary>
        /// The id comes first here, though the fields are declared the other way round; the
        /// assignments go by name, so the order of the fields has no effect.
        /// </summary>
        public OperationStepUpOfferProgress(string stepUpOfferId, int levelIndex)
        {
            action = "StepUpOfferProgress";
            this.stepUpOfferId = stepUpOfferId;
            this.levelIndex = levelIndex;
        }
    }
}
