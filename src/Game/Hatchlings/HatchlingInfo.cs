using Plumora.Game.Economy;

namespace Plumora.Game.Hatchlings;

/// <summary>What the game knows of one hatchling.</summary>
public sealed partial class HatchlingInfo
{
    public string stringId = "";
    public HatchlingConfig config = new();
    public List<OutfitInfo> outfits = [];

    /// <summary>Granted once, for owning every outfit that can be had.</summary>
    public List<GiftConfig.GiftBucketReward> rewards = [];

    /// <summary>All that can be had. Hidden ones are only worn where the game itself dresses somebody; they come last.</summary>
    public IEnumerable<OutfitInfo> GetCollectibleOutfits() => outfits.Where(static outfit => !outfit.isHidden);

    /// <summary>Takes remote values for the outfits that it has. None is added or removed.</summary>
    public void ConfigureFrom(HatchlingInfo remote)
    {
        foreach (var outfit in outfits)
        {
            if (remote.outfits.Find(known => known.outfitId == outfit.outfitId) is { } changed)
                outfit.ConfigureFrom(changed);
        }

        rewards = remote.rewards;
    }
}
