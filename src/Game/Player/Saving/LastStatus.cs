using System.Text.Json;
using srv;

namespace Plumora.Game.Player;

/// <summary>
/// What a player has only from the server's last status, with all that was done since. After a start they see hardly any of it before the next
/// status, but a server that has lost them is told.
/// </summary>
public sealed class LastStatus
{
    private const string Key = "LastStatus";

    public List<ItemBundle> itemBundles = [];
    public DailyRewardData? dailyReward;
    public string[] purchasedShopProducts = [];
    public string[] rewardedNetworks = [];
    public StepUpOfferProgress[] stepUpOfferProgress = [];
    public HatchlingDiveData? hatchlingDive;

    /// <summary>It came since the start, so the player's own records are newer.</summary>
    private bool m_isCurrent;

    public static LastStatus Of(PlayerStatusResponse status) => new()
    {
        m_isCurrent = true, dailyReward = status.dailyReward, purchasedShopProducts = status.purchasedShopProducts, rewardedNetworks = status.rewardedNetworks,
    };

    /// <summary>None when the last save is older than this record.</summary>
    public static LastStatus? Load()
    {
        string text = UserPrefs.Instance?.GetString(Key) ?? "";
        try
        {
            return text.Length > 0 ? JsonSerializer.Deserialize<LastStatus>(text, Records.Plain) : null;
        }
        catch (JsonException fault)
        {
            Log.Warning("LastStatus :: can't be read: " + fault.Message);
            return null;
        }
    }

    public void Save(PlayerRecords player)
    {
        if (!m_isCurrent)
            return;
        (itemBundles, stepUpOfferProgress, hatchlingDive) = (player.Bundles, [.. player.StepUpOffers], player.Dive);
        UserPrefs.Instance?.SetString(Key, JsonSerializer.Serialize(this, Records.Plain));
    }

    /// <summary>Fills in what the player's own records don't hold since the start. Wins have found no dive there that they could lead on.</summary>
    public void Tell(PlayerStatusResponse known, IEnumerable<Inventory.OperationBase> log)
    {
        known.rewardedNetworks = rewardedNetworks;
        if (m_isCurrent)
            return;
        var past = new PlayerRecords { Dive = hatchlingDive };
        foreach (var operation in log.Where(static operation => operation is Inventory.OperationUpdateDiveProgress or Inventory.OperationResetLastHatchlingLevelAttempts))
            operation.Apply(past, false);
        (known.itemBundles, known.dailyReward, known.purchasedShopProducts, known.hatchlingDive) = (itemBundles, dailyReward, purchasedShopProducts, past.Dive);
        known.stepUpOfferProgress = [.. known.stepUpOfferProgress.Concat(stepUpOfferProgress).DistinctBy(static chain => chain.offerId)];
    }
}
