using Plumora.Game.Framework;
using srv;
using ItemTypes = Plumora.Game.Player.Inventory.ItemTypes;
using LevelBoundItemTypes = Plumora.Game.Player.LevelBoundInventoryItem.LevelBoundItemTypes;

namespace Plumora.Game.Economy;

/// <summary>What granted rewards are called where people look at how the game is played.</summary>
public static class RewardAnalytics
{
    extension(GameAnalytics)
    {
        public static void LogRewards(IEnumerable<GachaGiftItem> gifts, string actionName)
        {
            foreach (var gift in gifts)
                GameAnalytics.LogRewardsAnalytics(gift.type, gift.stringId, gift.count, gift.levelBoundType, actionName);
        }

        /// <summary>Whoever grants a reward tells of it here, whatever it is.</summary>
        public static void LogRewardsAnalytics(ItemTypes rewardType, string rewardStringId, int rewardCount, LevelBoundItemTypes levelBoundType, string actionName)
        {
            if (ToCurrency(rewardType) != GameAnalytics.CurrencyType.Unknown)
                GameAnalytics.LogCurrencyGain(actionName, rewardType, rewardCount);
            else if (rewardType == ItemTypes.Outfit)
                GameAnalytics.LogItemGain(actionName, "outfit", rewardStringId, 1);
            else if (rewardType == ItemTypes.LevelBoundInventoryItem)
                GameAnalytics.LogItemGain(actionName, "level_bound_item", levelBoundType.ToString(), rewardCount);
            else if (BoosterCode(rewardType) is { } booster)
                GameAnalytics.LogItemGain(actionName, IsForBoard(rewardType) ? "boost_inlevel" : "boost_prelevel", booster, rewardCount);
            else if (OtherItem(rewardType) is { } item)
                GameAnalytics.LogItemGain(actionName, item, item, rewardCount);
            else if (rewardType != ItemTypes.QuestKey)
                Log.Error("GiftItem is not supported by analytics : " + rewardType);
        }

        public static void LogCurrencyGain(string action, ItemTypes itemType, int amount)
        {
            var currency = ToCurrency(itemType);
            if (currency == GameAnalytics.CurrencyType.Unknown)
                Log.Error("Currency is not supported by analytics : " + itemType);
            GameAnalytics.CurrencyGain(new GameAnalytics.CurrencyGainParams { type = currency, amount = amount, action = action });
        }

        public static string BoosterTypeToAnalyticsString(ItemTypes type) =>
            type == ItemTypes.LevelBoundInventoryItem ? "boost_level_bound" : BoosterCode(type) ?? type.ToString().ToLowerInvariant();
    }

    private static bool IsForBoard(ItemTypes type) => type is ItemTypes.BoosterHulvar or ItemTypes.BoosterHammer or ItemTypes.BoosterColorRemover;

    private static GameAnalytics.CurrencyType ToCurrency(ItemTypes type) => type switch
    {
        ItemTypes.HardCoin => GameAnalytics.CurrencyType.Hard,
        ItemTypes.BirdCoin => GameAnalytics.CurrencyType.Soft,
        ItemTypes.GachaToken => GameAnalytics.CurrencyType.GachaToken1,
        ItemTypes.GachaTokenGood => GameAnalytics.CurrencyType.GachaToken2,
        ItemTypes.CampaignToken => GameAnalytics.CurrencyType.Campaign,
        ItemTypes.CraftingToken => GameAnalytics.CurrencyType.CraftingToken,
        ItemTypes.CraftingEventToken => GameAnalytics.CurrencyType.CraftingEventToken,
        ItemTypes.GachaTokenHelp => GameAnalytics.CurrencyType.GachaTokenHelp,
        _ => GameAnalytics.CurrencyType.Unknown,
    };

    private static string? BoosterCode(ItemTypes type) => type switch
    {
        ItemTypes.PreGameBoosterPyrraAndVexel => "boost_1",
        ItemTypes.PreGameBoosterThudra => "boost_2",
        ItemTypes.PreGameBoosterPyrraVexelThudra => "boost_3",
        ItemTypes.BoosterHulvar => "boost_4",
        ItemTypes.BoosterHammer => "boost_5",
        ItemTypes.PreGameBoosterPyrraVexelTemp => "temp_boost_1",
        ItemTypes.PreGameBoosterPyrraThudraTemp => "temp_boost_2",
        ItemTypes.PreGameBoosterPyrraVexelThudraTemp => "temp_boost_3",
        ItemTypes.BoosterColorRemover => "boost_6",
        _ => null,
    };

    private static string? OtherItem(ItemTypes type) => type switch
    {
        ItemTypes.UnlimitedLives => "unlimited_lives",
        ItemTypes.MicroMissionBoost2 => "micro_mission_boost_x2",
        ItemTypes.MicroMissionBoost3 => "micro_mission_boost_x3",
        ItemTypes.RaidToken => "raid_token",
        ItemTypes.BattlePassTokenDoubler => "battle_pass_token_doubler",
        ItemTypes.TreasureHuntDice => "treasure_hunt_dice",
        ItemTypes.TreasureHuntPointBoost => "treasure_hunt_point_boost",
        _ => null,
    };
}
