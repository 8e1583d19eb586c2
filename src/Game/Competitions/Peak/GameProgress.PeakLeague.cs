namespace Plumora.Game.Player;

public sealed partial class GameProgress
{
    /// <summary>Follows the bundles that wait in the inventory. Readers skip the empty first entry.</summary>
    public void SetUnclaimedPeakLeagueIds()
    {
        string ids = "";
        foreach (var bundle in Inventory.Instance?.GetUnclaimedBundlesOfType(BundleSource.RankReward) ?? [])
        {
            if (bundle.sourceData.TryGetValue("type", out var type) && type.ToString() == "PeakLeague")
                ids += "\n" + (bundle.sourceData.TryGetValue("eventId", out var id) ? id.ToString() : "");
        }

        Prefs.SetString("UnclaimedPeakLeagueIds", ids);
    }

    public List<string> GetUnclaimedPeakLeagueIds() => Lines("UnclaimedPeakLeagueIds");
}
