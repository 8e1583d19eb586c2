namespace Plumora.Board;

/// <summary>A nest of the level and the colours of its eggs, for whoever shows it.</summary>
public sealed class BombNestConfig
{
    public string position = "";
    public List<TileObject.Type> eggsColors = [];
}
