namespace Plumora.Board;

public sealed partial class Match
{
    /// <summary>The shape of a match; a higher value is a stronger match.</summary>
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

    /// <summary>Puts the pieces that moved most recently first.</summary>
    public sealed class MatchPositionFinder : IComparer<TileObject?>
    {
        public int Compare(TileObject? a, TileObject? b)
        {
            if (a is null || b is null)
            {
                return a is null ? (b is null ? 0 : -1) : 1;
            }

            if (a.RestCount != b.RestCount)
            {
                return a.RestCount < b.RestCount ? -1 : 1;
            }

            return a.X < b.X || a.Y < b.Y ? -1 : 1;
        }
    }
}
