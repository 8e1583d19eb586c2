using System.Text.Json.Serialization;

namespace Plumora.Board;

/// <summary>How often a kind of piece comes, and its limits. -1 is no limit.</summary>
public sealed class TileObjectWeight
{
    public TileObject.Type tileObjectType;
    public int weight = 1;
    public int maxPerTurn = -1;
    public int maxPerLevel = -1;
    public bool enabledOnStart = true;
    public int minTotal = -1;
    public int maxTotal = -1;
    public bool isEnabled = true;

    [JsonIgnore]
    public bool IsMinMaxInUse => minTotal >= 1 || maxTotal > 0;

    public int GetValidMin() => minTotal == -1 ? 0 : minTotal;
}
