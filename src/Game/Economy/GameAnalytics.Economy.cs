using System.Globalization;

namespace Plumora.Game.Framework;

/// <summary>What players earn and spend.</summary>
public static partial class GameAnalytics
{
    public enum CurrencyType
    {
        Unknown = 0,
        Hard = 1,
        Soft = 2,
        GachaToken1 = 3,
        GachaToken2 = 4,
        Campaign = 5,
        CraftingToken = 6,
        CraftingEventToken = 7,
        GachaTokenHelp = 8,
        RaidToken = 9,
    }

    public static void CurrencyGain(CurrencyGainParams gain) => Send("currency_gain", Optional(
        ("level_max", gain.wonLevel),
        ("currency", GameCurrencyToString(gain.type)), ("amount_cur", gain.amount), ("action", gain.action), ("action_sub1", gain.actionSub1),
        ("shop_screen", gain.shopScreen), ("level_name", gain.levelName)));

    public static void CurrencyUse(CurrencyUseParameters use)
    {
        string currency = GameCurrencyToString(use.currency);
        Send("currency_use", Optional(
            ("currency", currency), ("amount_cur", use.amountCur), ("amount_item", use.amountItem),
            ("action", use.action), ("action_sub1", use.actionSub1), ("action_sub2", use.actionSub2), ("shop_screen", use.shopScreen)));
        LogSocialEvent("fb_mobile_spent_credits", use.amountCur, Values(("currency", currency), ("amount_cur", use.amountCur), ("action", use.action ?? "")));
    }

    public static void ItemGain(ItemGainParams gain) => Send("item_gain", Describe(gain));

    public static void ItemUse(ItemGainParams use) => Send("item_use", Describe(use));

    public static void LogItemGain(string action, string itemType, string itemId, int amount) =>
        ItemGain(new ItemGainParams { amount = amount, action = action, actionSub1 = itemType, actionSub2 = itemId });

    public static void LogItemUse(string action, string itemType, string itemId, int amount) =>
        ItemUse(new ItemGainParams { amount = amount, action = action, actionSub1 = itemType, actionSub2 = itemId });

    public static void ShopOpened(string? entryPoint, string shopType, IReadOnlyDictionary<string, string>? offerData = null)
    {
        if (!string.IsNullOrEmpty(entryPoint))
            Send("shop_open", With(offerData, ("origin_element", entryPoint), ("shop_type", shopType)));
    }

    /// <summary>What is known of an offer comes last and wins.</summary>
    internal static Dictionary<string, string> With(IReadOnlyDictionary<string, string>? offerData, params (string Name, object? Value)[] values)
    {
        var all = Optional(values);
        foreach (var (name, value) in offerData ?? new Dictionary<string, string>())
            all[name] = value;
        return all;
    }

    public static void ClaimBundle(string bundleId, string bundleSource) =>
        Send("claim_bundle", Values(("bundle_id", bundleId), ("bundle_source", bundleSource)));

    private static Dictionary<string, string> Describe(ItemGainParams item) => Optional(
        ("amount_item", item.amount), ("action", item.action), ("action_sub1", item.actionSub1), ("action_sub2", item.actionSub2));

    private static string GameCurrencyToString(CurrencyType currency) => currency switch
    {
        CurrencyType.Unknown => "unknown",
        CurrencyType.Hard => "hc",
        CurrencyType.Soft => "sc",
        CurrencyType.GachaToken1 => "gachatoken1",
        CurrencyType.GachaToken2 => "gachatoken2",
        CurrencyType.Campaign => "league_score",
        CurrencyType.CraftingToken => "cc",
        CurrencyType.CraftingEventToken => "ecc",
        CurrencyType.GachaTokenHelp => "gachatoken_help",
        CurrencyType.RaidToken => "raid_token",
        _ => ((int)currency).ToString(CultureInfo.InvariantCulture),
    };

    public sealed class CurrencyGainParams
    {
        public CurrencyType type;
        public int amount;
        public string? action, actionSub1;

        /// <summary>Where it was bought, and in which level.</summary>
        public string? shopScreen, levelName;

        /// <summary>The number of the saga's level that it was won in. The player's state may be a level further by then.</summary>
        public int? wonLevel;
    }

    public sealed class CurrencyUseParameters
    {
        public CurrencyType currency;
        public int amountCur, amountItem;
        public string? action, actionSub1, actionSub2;

        /// <summary>Where it was spent.</summary>
        public string? shopScreen;
    }

    /// <summary>Gained or used.</summary>
    public sealed class ItemGainParams
    {
        public int amount;
        public string? action, actionSub1, actionSub2;
    }
}
