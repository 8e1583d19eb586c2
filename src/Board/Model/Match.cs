namespace Plumora.Board;

public sealed class Match : IComparable, IComparable<Match>
{
    /// <summary>The shape of a match; a higher value is a stronger one.</summary>
    public enum Type
    {
        Empty = 1,
        Generic1 = 2,
        Generic3 = 3,
        Line3 = 4,
        Generic4 = 5,
        Square4 = 6,
        Line4 = 7,
        Generic5 = 8,
        L5 = 9,
        T5 = 10,
        Line5 = 11,
        Generic6 = 12,
        Generic7 = 13,
        GenericBig = 14,
    }

    public Match(Type type, List<TileObject> tileObjects, List<IGridTile> tiles, GameGrid grid) => throw new NotImplementedException();

    public Type MatchType => throw new NotImplementedException();
    public int X => throw new NotImplementedException();
    public int Y => throw new NotImplementedException();
    public int Z => throw new NotImplementedException();
    public int ObjectCount => throw new NotImplementedException();
    public int TileCount => throw new NotImplementedException();
    public TileObject.Type TileObjectType => throw new NotImplementedException();
    public bool RequiresSwitch => throw new NotImplementedException();
    public int SwitchFirstX => throw new NotImplementedException();
    public int SwitchFirstY => throw new NotImplementedException();
    public int SwitchSecondX => throw new NotImplementedException();
    public int SwitchSecondY => throw new NotImplementedException();
    public bool WasSomeInIce => throw new NotImplementedException();
    public TileObject? TileObjectNotInIce => throw new NotImplementedException();
    public IReadOnlyList<TileObject> NeighbouringGems => throw new NotImplementedException();
    public bool HasNeighbouringGems => throw new NotImplementedException();
    public IReadOnlyList<IntVec3> NeighbouringGemPositions => throw new NotImplementedException();
    public bool HasNeighbouringGemsPositions => throw new NotImplementedException();
    public TileObject? GetObject(int index) => throw new NotImplementedException();
    public IGridTile? GetTile(int index) => throw new NotImplementedException();

    /// <summary>Some cell of the match is grass, so the match spreads it.</summary>
    public bool HasGrassTile => throw new NotImplementedException();
    public int CompareTo(object? obj) => throw new NotImplementedException();
    public int CompareTo(Match? other) => throw new NotImplementedException();
    public bool OverlapsAndHasHigherPriority(Match other) => throw new NotImplementedException();
    public int GetMatchSwitchDirection() => throw new NotImplementedException();
}
