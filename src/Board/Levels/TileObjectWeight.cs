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

    /// <summary>A colour in ice, in goo or dry lies on the board as that colour: it would be short of them for ever.</summary>
    public void Validate()
    {
        if (minTotal > 0 && TileObjectFactory.ConvertTileObjectType(tileObjectType) != tileObjectType)
        {
            throw new LevelException($"There can't be a least number of {tileObjectType} on the board, where they count as their colour.");
        }
    }
}
