namespace Plumora.Board;

/// <summary>One egg of a nest.</summary>
public sealed class EggsColorObject(TileObject.Type tileObjectType)
{
    public TileObject.Type TileObjectType { get; } = tileObjectType;
    public bool IsBreaked { get; set; }
}
