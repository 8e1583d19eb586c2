using Plumora.Engine;
using Plumora.Game.Player;

namespace Plumora.Game.Island;

/// <summary>One room of the island: what it is called, and what it looks like wherever it is spoken of.</summary>
public sealed partial class RoomData(string id)
{
    private readonly Dictionary<string, InventoryRewardItem[]> m_lastHatchlingReward = [];

    public string Id { get; } = id;

    public string roomId => Id;

    public string sceneName = "";

    /// <summary>A text id.</summary>
    public string m_title = "";

    public string m_ingameUIName = "";

    /// <summary>What a level that is played from here looks like around its board.</summary>
    public string m_ingameDecoName = "";

    /// <summary>The room's card in the world view.</summary>
    public string m_cardBackground = "";

    /// <summary>The picture on the letter that invites there.</summary>
    public string m_invitationGraphic = "";

    public Color m_areaColor = Color.White;

    public bool IsSeasonal => IsSeasonalRoomId(Id);

    public static bool IsSeasonalRoomId(string? id) => id != null && id.StartsWith("sn", StringComparison.Ordinal);

    /// <summary>What a hatchling brings along when it moves in. Asked again, it is the same.</summary>
    public InventoryRewardItem[]? CalculateHatchlingReward(string hatchlingId)
    {
        var entry = (GameConfig.RoomConfigs ?? []).SelectMany(static room => room.roomHatchlings ?? [])
            .FirstOrDefault(entry => entry.hatchling == hatchlingId);
        if (entry == null)
            return null;
        if (m_lastHatchlingReward.TryGetValue(hatchlingId, out var known))
        {
            Log.Error($"Hatchling {hatchlingId} already rewarded!");
            return known;
        }

        return m_lastHatchlingReward[hatchlingId] = Array.ConvertAll(entry.rewardItems ?? [], Draw);
    }

    public InventoryRewardItem[]? GetLastHatchlingReward(string hatchlingId) => m_lastHatchlingReward.GetValueOrDefault(hatchlingId);

    private static InventoryRewardItem Draw(GameConfig.HatchlingRewardItem item) => new()
    {
        type = item.type,
        levelBoundType = item.levelBoundType,
        count = item.max > item.min ? LookRandom.Range(item.min, item.max) : item.min,
    };
}
