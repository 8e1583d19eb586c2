using Plumora.Game.Framework;
using srv;
using ItemTypes = Plumora.Game.Player.Inventory.ItemTypes;

namespace Plumora.Game.LiveEvents;

public static class DreamAnalytics
{
    extension(GameAnalytics)
    {
        /// <summary>A cloud was chosen, and this came out of it.</summary>
        public static void DreamFloor(DreamOutcome outcome, int cloudChoice)
        {
            var reward = outcome.mainReward;
            string kind = reward switch
            {
                null => "",
                { type: ItemTypes.LevelBoundInventoryItem } => reward.levelBoundType.ToString(),
                _ => reward.stringId ?? "",
            };
            GameAnalytics.Send("dreaming_riches", GameAnalytics.Values(
                ("dream_floor", outcome.floor), ("dream_cloud_choice", cloudChoice), ("dream_cost_continue", outcome.costContinue),
                ("dream_outcome", reward != null ? "dream_success" : "dream_fail"), ("dream_reward_sub1", reward?.type.ToString() ?? ""),
                ("dream_reward_sub2", kind), ("dream_reward_amount", reward?.count ?? 0)));
        }
    }
}
