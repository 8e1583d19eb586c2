using System.Text.Json;
using System.Text.Json.Nodes;
using Plumora.Game.Economy;
using Plumora.Game.Framework;
using Plumora.Game.Island;
using Plumora.Game.Player;

namespace Plumora.Game.Hatchlings;

/// <summary>For those who write the catalogue.</summary>
public sealed partial class IslandData
{
    private string m_validationMessage = "";

    public string ValidationMessage => m_validationMessage;

    public ValidationResult Validate(params object[] dependencies)
    {
        string? problem = FindProblem();
        m_validationMessage = problem ?? FindWarning() ?? "";
        return new ValidationResult(problem == null, problem ?? "");
    }

    /// <summary>The catalogue as a remote file.</summary>
    public string GetJsonData()
    {
        var hatchlings = new JsonObject();
        foreach (var hatchling in m_hatchlingsData)
        {
            var entry = JsonSerializer.SerializeToNode(hatchling, Records.Plain)!.AsObject();
            entry.Remove(nameof(HatchlingInfo.config));
            hatchlings[hatchling.stringId] = entry;
        }

        return new JsonObject
        {
            ["hatchlings"] = hatchlings,
            ["hatchlingFillerLastRoom"] = m_hatchlingFillerLastRoom,
            ["hatchlingFillerOutfitReplacements"] = JsonSerializer.SerializeToNode(m_hatchlingFillerOutfitReplacements, Records.Plain),
            ["outfitReplacements"] = JsonSerializer.SerializeToNode(m_outfitReplacements, Records.Plain),
            ["defaultReplacement"] = JsonSerializer.SerializeToNode(m_defaultReplacement, Records.Plain),
            ["levelUpPrices"] = JsonSerializer.SerializeToNode(m_levelUpPrices, Records.Plain),
        }.ToJsonString(Records.Indented);
    }

    /// <summary>Replaces all hatchlings by those of a remote file's text.</summary>
    public void LoadFromData(string data) => m_hatchlingsData = [.. JsonSerializer.Deserialize<HatchlingCatalogue>(data, Records.Plain)!.hatchlings.Values];

    public OutfitInfo? EditorAddOutfit(string outfitId, string hatchlingId)
    {
        if (GetHatchlingInfo(hatchlingId) is not { } hatchling)
            return null;
        var outfit = new OutfitInfo { outfitId = outfitId };
        hatchling.outfits.Add(outfit);
        BuildMaps();
        return outfit;
    }

    private string? FindProblem()
    {
        if (m_hatchlingsData.GroupBy(static hatchling => hatchling.stringId).FirstOrDefault(static same => same.Count() > 1) is { } twins)
            return "Duplicate of HatchlingId: " + twins.Key;
        var owners = new Dictionary<string, (string Id, int Index)>();
        foreach (var (index, hatchling) in m_hatchlingsData.Index())
        {
            foreach (var outfit in hatchling.outfits)
            {
                if (owners.TryGetValue(outfit.outfitId, out var first))
                    return $"Duplicate of OutfitId: {outfit.outfitId} in hatchling {hatchling.stringId}.\nPreviously defined in hatchling {first.Id} ({first.Index})";
                owners.Add(outfit.outfitId, (hatchling.stringId, index));
            }
        }

        return Array.Find(m_hatchlingsData, static hatchling => !RoomData.IsSeasonalRoomId(hatchling.stringId) && hatchling.rewards.Count == 0) is { } poor
            ? "No one-off reward for hatchling: " + poor.stringId
            : null;
    }

    private string? FindWarning()
    {
        if (IsOutfit(m_defaultReplacement))
            return "Default outfit replacement can not also be outfit.";
        if (Array.FindLast(m_outfitReplacements, static rule => IsOutfit(rule.replacement)) is { } rule)
            return rule.rarity + " outfit replacement can not also be outfit.";
        return Array.FindLast(m_hatchlingFillerOutfitReplacements, static rule => IsOutfit(rule.replacement)) is { } filler
            ? filler.rarity + " hatchling filler outfit replacement can not also be outfit."
            : null;
    }

    private static bool IsOutfit(GiftConfig.GiftBucketReward? reward) => reward?.type == Inventory.ItemTypes.Outfit;
}
