namespace Plumora.Game.Island;

/// <summary>One room of the island.</summary>
public sealed partial class RoomData(string id)
{
    public string Id { get; } = id;

    public bool IsSeasonal => IsSeasonalRoomId(Id);

    public static bool IsSeasonalRoomId(string? id) => id != null && id.StartsWith("sn", StringComparison.Ordinal);
}
