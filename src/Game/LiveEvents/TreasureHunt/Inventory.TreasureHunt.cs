/*
 * Defines the inventory operations of the treasure hunt as nested classes. Those for road
 * progress, points and streak change the player's TreasureHuntLogic in Run. The two for the chest
 * derive from OperationReport and only carry data, with no Run of their own here. In each class
 * the constructor with arguments sets the action name together with the fields.
 */
using Plumora.Game.Economy;
using Plumora.Game.Hatchlings;
using Plumora.Game.LiveEvents;

namespace Plumora.Game.Player;

public sealed partial class Inventory
{
    public class OperationUpdateTreasureHuntRoadProgress : OperationBase
    {
        public int index;

        /// <summary>
        /// Sets nothing itself, not even the action, so the fields have to be filled in afterwards.
        /// </summary>
        public OperationUpdateTreasureHuntRoadProgress()
        {
        }

        public OperationUpdateTreasureHuntRoadProgress(int index)
        {
            action = "UpdateTreasureHuntRoadProgress";
            this.index = index;
        }

        protected override bool Run(PlayerRecords player, bool show)
        {
            // If the player has no treasure hunt logic nothing changes, yet the operation still
            // returns true. The same holds for points and streak.
            player.Events.Logic<TreasureHuntLogic>()?.SetRoadProgress(index);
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

        protected override bool Run(PlayerRecords player, bool show)
        {
            // The point is an amount to add, whereas the road's index is a position to set.
            player.Events.Logic<TreasureHuntLogic>()?.AddPoint(point);
            return true;
        }
    }

    public class OperationUpdateTreasureHuntStreak : OperationBase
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

        protected override bool Run(PlayerRecords player, bool show)
        {
            // The limits are applied here and not in the constructor, so the field keeps the
            // number as given: a progress of -2 stays -2 in the operation but sets the streak to
            // 0.
            player.Events.Logic<TreasureHuntLogic>()?.SetCurrentStreak(Math.Clamp(progress, 0, TreasureHuntLogic.MaxStreak));
            return true;
        }
    }

    /// <summary>
    /// Describes one gift by type, id and count; nothing in this class puts it into the player's
    /// records.
    /// </summary>
    public class OperationAddRewardToTreasureHuntChest : OperationReport
    {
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
            // The three enums are kept as their member names, so renaming a member changes what
            // the operation carries.
            this.outfitRarity = outfitRarity.ToString();
            this.outfitArea = outfitArea.ToString();
            this.duplication = duplication.ToString();
        }
    }
}
