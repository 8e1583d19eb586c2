/*
 * Loads, writes and checks the gift configuration. Read takes the built-in record through
 * LoadFromData, which replaces m_data as a whole; GetJsonData turns it back into text. Validate
 * runs its checks in turn and keeps the first message it gets, so one fault may hide others
 * further down. The checks treat missing arrays as empty, so an incomplete configuration leads to
 * a message and not to an exception.
 */
using System.Text.Json;
using Plumora.Game.Framework;
using Plumora.Game.Player;
using Plumora.Game.Quests;

namespace Plumora.Game.Economy;

/// <summary>
/// What chests, daily gifts and gifts for returning players are drawn from, as authors write it. Only the server draws from it; the
/// first chests of a new player are opened by the game itself, from a list in its configuration.
/// </summary>
public sealed partial class GiftConfig
{
    public const string RecordName = "giftConfig";

    private const int DaysOfCycle = 7;

    /// <summary>
    /// Empty both after a successful check and before the first one.
    /// </summary>
    private string m_validateMessage = "";

    public enum Duplication
    {
        Random = 0,
        Duplicate = 1,
        New = 2,
    }

    public enum OutfitArea
    {
        Any = 0,
        Saga = 1,
        Seasonal = 2,
    }

    public Data m_data { get; set; } = new();

    public string ValidateMessage => m_validateMessage;

    public static GiftConfig Read(BuiltInConfig config)
    {
        var read = new GiftConfig();
        read.LoadFromData(config.Read(RecordName));
        return read;
    }

    /// <summary>
    /// The text "null" gives an empty Data. Malformed JSON throws before the assignment, so the
    /// data loaded earlier stays.
    /// </summary>
    public void LoadFromData(string data) => m_data = JsonSerializer.Deserialize<Data>(data, Records.Plain) ?? new Data();

    public string GetJsonData() => JsonSerializer.Serialize(m_data, Records.Indented);

    /// <summary>The ids of all buckets, each once.</summary>
    public string GetGiftsDefinitions() => JsonSerializer.Serialize(
        new GiftsCalendarSchema { values = [.. (m_data.buckets ?? []).Select(static bucket => bucket.id ?? "").Distinct()] }.values, Records.Indented);

    /// <summary>Names the first thing that is wrong.</summary>
    public ValidationResult Validate(params object[] dependencies)
    {
        // The checks run from left to right and stop at the first that returns a message; null
        // means that a check found nothing.
        m_validateMessage = FindBucketFault() ?? FindMissingChest() ?? FindMissingFallback() ?? FindDailyFault() ?? "";
        return new ValidationResult(m_validateMessage.Length == 0, m_validateMessage);
    }

    private string? FindBucketFault()
    {
        var seen = new HashSet<string>();
        foreach (var bucket in m_data.buckets ?? [])
        {
            // The id comes first because the later messages name the bucket by it.
            if (string.IsNullOrEmpty(bucket.id))
                return "Bucket with no id found";
            if (!seen.Add(bucket.id))
                return "Duplicate bucket: " + bucket.id;
            if (bucket.rewards is not { Length: > 0 })
                return "No rewards for bucket: " + bucket.id;
            if (HasIdleLine(bucket.rewards))
                return $"Bucket {bucket.id} has rewards with weight <= 0";
            // The position in the array is the number of rewards, so a single entry could stand
            // for none at all. [0, 3] passes both checks here, while [5] fails this one and [0, 0]
            // the next.
            if (bucket.amounts is not { Length: > 1 })
                return $"Bucket {bucket.id} has no amount probabilities specified";
            if (Array.TrueForAll(bucket.amounts, static amount => amount < 1))
                return $"Bucket {bucket.id} has invalid amount probabilities";
            if (FindVariantFault(bucket) is { } fault)
                return fault;
        }

        return null;
    }

    private static string? FindVariantFault(GiftBucket bucket)
    {
        // A fresh set for each bucket, so two buckets may use the same variant ids.
        var seen = new HashSet<string>();
        foreach (var variant in bucket.variants ?? [])
        {
            if (string.IsNullOrEmpty(variant.id))
                return "Variant with no id in bucket: " + bucket.id;
            if (!seen.Add(variant.id))
                return "Duplicate variant ids in bucket: " + bucket.id;
            if (variant.rewards is not { Length: > 0 })
                return $"No rewards for variant {variant.id} in bucket {bucket.id}";
            if (HasIdleLine(variant.rewards))
                return $"Variant {variant.id} of bucket {bucket.id} has rewards with weight <= 0";
        }

        return null;
    }

    private static bool HasIdleLine(GiftBucketReward[] rewards) => Array.Exists(rewards, static reward => reward.weight < 1);

    /// <summary>
    /// Goes through the values of the enum, so a new item type that counts as a gacha token needs
    /// its own entry in gachaConfigs before the configuration is valid again.
    /// </summary>
    private string? FindMissingChest()
    {
        foreach (var type in Enum.GetValues<Inventory.ItemTypes>().Where(Inventory.IsGachaTokenType))
        {
            if (!Array.Exists(m_data.gachaConfigs ?? [], config => config.gachaType == type))
                return "No config found for gacha type : " + type;
        }

        return null;
    }

    private string? FindMissingFallback()
    {
        // Each quest type but Daily needs a bucket named "fallback_" and the type's name, besides
        // the plain "fallback", which is looked for first. A new quest type therefore asks for a
        // new bucket.
        var kinds = Enum.GetValues<QuestType>().Where(static kind => kind != QuestType.Daily).Select(static kind => "fallback_" + kind);
        string? missing = kinds.Prepend("fallback").FirstOrDefault(id => !Array.Exists(m_data.buckets ?? [], bucket => bucket.id == id));
        return missing == null ? null : "Can't find required fallback bucket: " + missing;
    }

    private string? FindDailyFault()
    {
        // A missing section becomes an empty one, whose timers are 0, so it fails with the message
        // about timers.
        var daily = m_data.dailyRewardConfig ?? new DailyRewardConfig();
        if (daily.minutesUntilReset <= 0 || daily.minutesUntilNextDay <= 0)
            return "Daily reward timers must be more than 0";
        if (daily.cycles is not { Length: > 0 })
            return "Daily reward cycles undefined";
        foreach (var cycle in daily.cycles)
        {
            // Missing days and any number other than seven are refused alike.
            if (cycle.days is not { Length: DaysOfCycle })
                return "Some DR cycle is not 7 days!";
            if (Array.Exists(cycle.days, static day => day.prizes is not { Length: > 0 }))
                return "DR day with no prizes defined.";
        }

        return null;
    }
}
