namespace Plumora.Board;

/// <summary>A nest of the level and the colours of its eggs, for whoever shows it.</summary>
public sealed class BombNestConfig(string position, IReadOnlyList<TileObject.Type> eggsColors)
{
    public string position = position;
    public List<TileObject.Type> eggsColors = [.. eggsColors];
}
