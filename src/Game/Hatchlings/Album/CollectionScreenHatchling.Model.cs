namespace Plumora.Game.Hatchlings;

public sealed partial class CollectionScreenHatchling
{
    public enum VisualStyle
    {
        /// <summary>The player has it.</summary>
        Unlocked = 0,

        /// <summary>It can be invited.</summary>
        Grayscale = 1,

        /// <summary>It can't be invited yet.</summary>
        Distant = 2,
    }

    /// <summary>What a card shows.</summary>
    public sealed class Model
    {
        public VisualStyle visualStyle;
        public HatchlingInfo hatchling = null!;
        public bool invitable;

        /// <summary>The level from which it can be invited.</summary>
        public int unlockLevel;

        public string? currentOutfitId;

        /// <summary>It comes with its room.</summary>
        public bool initiallyInRoom;

        /// <summary>The player has come far enough, but its room is still closed.</summary>
        public bool waitsForRoom;

        public bool lastHatchlingInRoom;
        public int roomIndex;

        /// <summary>One for each outfit, in their order.</summary>
        public List<bool> ownedOutfits = [];

        public int ownedOutfitsCount;
        public int newBadgeCount;
        public bool isSeasonal;
        public bool outfitRewardClaimed;

        public bool IsOwned => visualStyle == VisualStyle.Unlocked;

        public bool HasAllOutfits => IsOwned && ownedOutfitsCount >= hatchling.GetCollectibleOutfits().Count();
    }
}
