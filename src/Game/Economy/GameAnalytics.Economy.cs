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
        ("currency", GameCurrencyToString(gain.type)), ("amount_cur", gain.amount), ("action", gain.action), ("action_sub1", gain.actionSub1),
        ("shop_screen", gain.shopScreen), ("level_name", gain.levelName)));

    public static void CurrencyUse(CurrencyUseParameters use) => Send("currency_use", Optional(
        ("currency", GameCurrencyToString(use.currency)), ("amount_cur", use.amountCur), ("amount_item", use.amountItem),
        ("action", use.action), ("action_sub1", use.actionSub1), ("action_sub2", use.actionSub2)));

    public static void ItemGain(ItemGainParams gain) => Send("item_gain", Optional(
        ("amount_item", gain.amount), ("action", gain.action), ("action_sub1", gain.actionSub1), ("action_sub2", gain.actionSub2)));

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

    /// <summary>Leaves out the texts that are empty.</summary>
    internal static Dictionary<string, string> Optional(params (string Name, object? Value)[] values) =>
        Values([.. values.Where(static value => value.Value is not (null or "")).Select(static value => (value.Name, value.Value!))]);

    public sealed class CurrencyGainParams
    {
        public CurrencyType type;
        public int amount;
        public string? action, actionSub1;

        /// <summary>Where it was bought, and in which level.</summary>
        public string? shopScreen, levelName;
    }

    public sealed class CurrencyUseParameters
    {
        public CurrencyType currency;
        public int amountCur, amountItem;
        public string? action, actionSub1, actionSub2;
    }

    public sealed class ItemGainParams
    {
        public int amount;
        public string? action, actionSub1, actionSub2;
    }
}
