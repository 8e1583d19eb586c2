using Plumora.Backend.Players;
using Plumora.Game.Economy;
using Plumora.Game.Hatchlings;
using ItemTypes = Plumora.Game.Player.Inventory.ItemTypes;

namespace Plumora.Backend.BattlePass;

/// <summary>Chooses the outfits of a season when it begins, so that players see what they play for: none twice, and somebody at home can wear it.</summary>
internal sealed class Wardrobe(Visit visit)
{
    private readonly HashSet<string> m_chosen = [];

    /// <summary>A line that leaves its outfit open gets one; others stay as they are.</summary>
    public GiftConfig.GiftBucketReward Name(GiftConfig.GiftBucketReward line)
    {
        if (line.type != ItemTypes.Outfit || line.stringId.Length > 0)
            return line;
        var lacking = visit.Settings.Catalogue.hatchlings.Values.Where(hatchling => visit.Player.GetHatchling(hatchling.stringId) != null)
            .SelectMany(static hatchling => hatchling.GetCollectibleOutfits())
            .Where(outfit => visit.Player.First(ItemTypes.Outfit, outfit.outfitId) == null && !m_chosen.Contains(outfit.outfitId)).ToList();
        var fitting = lacking.FindAll(outfit => line.outfitRarity == OutfitInfo.Rarity2.Any || outfit.rarity2 == line.outfitRarity);
        var from = fitting.Count > 0 ? fitting : lacking;
        if (from.Count == 0)
        {
            // Their wardrobes are full: what would take the place of one more stands here from the start.
            var other = visit.Rewards.Draw(line);
            return new GiftConfig.GiftBucketReward { id = line.id, type = other.type, stringId = other.stringId, min = other.count, max = other.count };
        }

        string id = from[visit.Chance.Next(from.Count)].outfitId;
        m_chosen.Add(id);
        return new GiftConfig.GiftBucketReward { id = line.id, type = ItemTypes.Outfit, stringId = id, min = 1, max = 1 };
    }
}
