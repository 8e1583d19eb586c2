using Plumora.Game.Player;
using srv;

namespace Plumora.Game.LiveEvents;

public sealed partial class DreamLogic
{
    /// <summary>The same things as one, each kind of level gift by itself; outfits stay single. What was handed in doesn't change.</summary>
    public static List<GachaGiftItem> FilterRewards(List<GachaGiftItem> rewards)
    {
        var merged = new List<GachaGiftItem>();
        foreach (var reward in rewards)
        {
            var same = reward.type == Inventory.ItemTypes.Outfit ? null : merged.Find(known => known.type == reward.type
                && (reward.type != Inventory.ItemTypes.LevelBoundInventoryItem || known.levelBoundType == reward.levelBoundType)
                && (!HasOwnLook(reward.type) || known.stringId == reward.stringId));
            if (same != null)
                same.count += reward.count;
            else
                merged.Add(reward.Clone());
        }

        return [.. merged.Order()];
    }

    private static bool HasOwnLook(Inventory.ItemTypes type) =>
        type is Inventory.ItemTypes.Decoration or Inventory.ItemTypes.HatchlingV2 or Inventory.ItemTypes.CampaignToken;

    public static GachaGiftItem[] FilterRewards(GachaGiftItem[] rewards) => rewards.Length == 0 ? rewards : [.. FilterRewards(rewards.ToList())];
}
