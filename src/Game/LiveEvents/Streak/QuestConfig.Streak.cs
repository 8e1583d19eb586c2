/*
 * Describes streak events as the quest configuration holds them. Lists and ids may be null, so
 * readers must check them.
 */
namespace Plumora.Game.Player;

public sealed partial class QuestConfig
{
    public sealed partial class MiniEventConfig
    {
        public StreakConfig[]? streakConfigs;
    }

    public sealed class StreakConfig
    {
        public string? id;
        /// <summary>
        /// True when not set, whereas MiniEventInfo's flag starts as false.
        /// </summary>
        public bool isGenerous = true;
        public StreakBenefit[]? benefits;
    }

    public sealed class StreakBenefit
    {
        public int scoreBonus, extraMoves;
        public Inventory.ItemTypes[]? boosters;
        public string? outfitId;
    }
}
