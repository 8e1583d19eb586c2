using Plumora.Board;
using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.Hatchlings;

/// <summary>The catalogue of hatchlings and their outfits.</summary>
public sealed partial class IslandData : SceneSingleton<IslandData, SingletonPolicyDontDestroy>
{
    public HatchlingInfo[] m_hatchlingsData = [];

    public HatchlingInfo? GetHatchlingInfo(string? stringId) => Array.Find(m_hatchlingsData, hatchling => hatchling.stringId == stringId);

    public HatchlingInfo? GetHatchlingInfoByOutfitId(string? outfitId) =>
        Array.Find(m_hatchlingsData, hatchling => Array.Exists(hatchling.outfits, outfit => outfit.outfitId == outfitId));

    public OutfitInfo? GetOutfitInfo(string? outfitId)
    {
        if (!string.IsNullOrEmpty(outfitId))
            return m_hatchlingsData.SelectMany(hatchling => hatchling.outfits).FirstOrDefault(outfit => outfit.outfitId == outfitId);
        Log.Error("Invalid argument outfitId: null or empty!");
        return null;
    }

    public IEnumerable<OutfitInfo.Rarity2> GetOutfitRarities(IEnumerable<InventoryItemBase> outfits)
    {
        foreach (var item in outfits)
        {
            if (GetOutfitInfo(item.stringId) is { } outfit)
                yield return outfit.rarity2;
            else
                Log.Error("IslandData :: GetOutfitRarities :: can't find outfitInfo for " + item.stringId);
        }
    }
}

public sealed partial class HatchlingInfo
{
    public string stringId = "";
    public OutfitInfo[] outfits = [];
}

public sealed partial class OutfitInfo
{
    public string outfitId = "";
    public Rarity2 rarity2;

    public enum Rarity2
    {
        Common = 0,
        Rare = 1,
        Epic = 2,
        Legendary = 3,
        Any = 4,
    }
}
