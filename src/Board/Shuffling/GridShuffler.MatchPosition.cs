/*
 * Lists the shapes of ready lines and of lines one move away, and defines the type that describes
 * them. The filling code lays the patterns over a cell as offsets, while a placed match holds
 * board cells in the same fields. The constructor checks each shape, so a malformed table entry
 * throws while the static fields of GridShuffler are being set up.
 */
namespace Plumora.Board;

public sealed partial class GridShuffler
{
    // The order decides which pattern a reshuffle takes first.
    private static readonly MatchPosition[] s_matches =
    [
        new(0, 0, -1, 0, 1, 0, 0, 0),
        new(0, 0, 0, -1, 0, 1, 0, 0),
        new(0, 0, -1, 0, -2, 0, 0, 0),
        new(0, 0, 1, 0, 2, 0, 0, 0),
        new(0, 0, 0, -1, 0, -2, 0, 0),
        new(0, 0, 0, 1, 0, 2, 0, 0),
    ];

    /// <summary>
    /// Each entry has the tested cell as (0, 0) among its three pieces, either as the one that
    /// moves or as one that waits. In the first, the piece at (0, 0) steps to (0, -1), between (-1,
    /// -1) and (1, -1). In the second, the tested piece waits while the one at (-1, -1) steps to
    /// (-1, 0). A shape missing here would let filling create that move unnoticed.
    /// </summary>
    private static readonly MatchPosition[] s_dynamicMatches =
    [
        new(0, 0, -1, -1, 1, -1, 0, -1),
        new(-1, -1, 0, 0, 1, 0, -1, 0),
        new(-1, 1, 0, 0, 1, 0, -1, 0),
        new(1, -1, 0, 0, -1, 0, 1, 0),
        new(1, 1, 0, 0, -1, 0, 1, 0),
        new(0, 0, -1, 1, 1, 1, 0, 1),
        new(0, 0, -1, -1, -1, 1, -1, 0),
        new(-1, -1, 0, 0, 0, 1, 0, -1),
        new(1, -1, 0, 0, 0, 1, 0, -1),
        new(-1, 1, 0, 0, 0, -1, 0, 1),
        new(1, 1, 0, 0, 0, -1, 0, 1),
        new(0, 0, 1, -1, 1, 1, 1, 0),
        new(0, 0, -1, -1, -2, -1, 0, -1),
        new(0, 0, -1, 1, -2, 1, 0, 1),
        new(0, 0, -2, 0, -3, 0, -1, 0),
        new(-3, 0, -1, 0, 0, 0, -2, 0),
        new(-2, -1, -1, 0, 0, 0, -2, 0),
        new(-2, 1, -1, 0, 0, 0, -2, 0),
        new(-1, -1, -2, 0, 0, 0, -1, 0),
        new(-1, 1, -2, 0, 0, 0, -1, 0),
        new(-2, 0, 0, 0, 1, 0, -1, 0),
        new(0, 0, 1, -1, 2, -1, 0, -1),
        new(0, 0, 1, 1, 2, 1, 0, 1),
        new(0, 0, 2, 0, 3, 0, 1, 0),
        new(3, 0, 1, 0, 0, 0, 2, 0),
        new(2, -1, 1, 0, 0, 0, 2, 0),
        new(2, 1, 1, 0, 0, 0, 2, 0),
        new(1, -1, 2, 0, 0, 0, 1, 0),
        new(1, 1, 2, 0, 0, 0, 1, 0),
        new(2, 0, 0, 0, -1, 0, 1, 0),
        new(0, 0, -1, -1, -1, -2, -1, 0),
        new(0, 0, 1, -1, 1, -2, 1, 0),
        new(0, 0, 0, -2, 0, -3, 0, -1),
        new(0, -3, 0, -1, 0, 0, 0, -2),
        new(-1, -2, 0, -1, 0, 0, 0, -2),
        new(1, -2, 0, -1, 0, 0, 0, -2),
        new(-1, -1, 0, -2, 0, 0, 0, -1),
        new(1, -1, 0, -2, 0, 0, 0, -1),
        new(0, -2, 0, 0, 0, 1, 0, -1),
        new(0, 0, -1, 1, -1, 2, -1, 0),
        new(0, 0, 1, 1, 1, 2, 1, 0),
        new(0, 0, 0, 2, 0, 3, 0, 1),
        new(0, 3, 0, 1, 0, 0, 0, 2),
        new(-1, 2, 0, 1, 0, 0, 0, 2),
        new(1, 2, 0, 1, 0, 0, 0, 2),
        new(-1, 1, 0, 2, 0, 0, 0, 1),
        new(1, 1, 0, 2, 0, 0, 0, 1),
        new(0, 2, 0, 0, 0, -1, 0, 1),
    ];

    /// <summary>
    /// Three pieces of one type, the first of which completes a line with the others once it moves to the target.
    /// Offsets from an anchor in the patterns, cells of the board for a placed match.
    /// </summary>
    public sealed class MatchPosition
    {
        /// <summary>
        /// The piece that moves. In a ready line it already stands on the target, so both have the
        /// same coordinates.
        /// </summary>
        public readonly int m_x1;
        public readonly int m_y1;
        /// <summary>
        /// The second and third pieces stay where they are, and share a row or a column with the
        /// target.
        /// </summary>
        public readonly int m_x2;
        public readonly int m_y2;
        public readonly int m_x3;
        public readonly int m_y3;
        public readonly int m_targetX;
        public readonly int m_targetY;

        /// <summary>
        /// Checks the shape but not the distances: neither gaps in the line nor the length of the
        /// move is tested.
        /// </summary>
        public MatchPosition(int x1, int y1, int x2, int y2, int x3, int y3, int targetX, int targetY)
        {
            // The first piece is left out here, as it may come from outside the line; what counts
            // is where it ends up.
            bool onOneColumn = x2 == x3 && x3 == targetX;
            bool onOneRow = y2 == y3 && y3 == targetY;
            if (!onOneColumn && !onOneRow)
            {
                throw new ArgumentException("CASE 1 Invalid MatchPosition parameters - not forming a match");
            }

            // Three separate pieces are needed. With (1, 0) given for both the second and the
            // third piece and a target of (2, 0), the row test passes and this one throws.
            if ((x1 == x2 && y1 == y2) || (x1 == x3 && y1 == y3) || (x2 == x3 && y2 == y3))
            {
                throw new ArgumentException("CASE 2 Invalid MatchPosition parameters - not forming a match");
            }

            m_x1 = x1;
            m_y1 = y1;
            m_x2 = x2;
            m_y2 = y2;
            m_x3 = x3;
            m_y3 = y3;
            m_targetX = targetX;
            m_targetY = targetY;
        }

        /// <summary>
        /// Turns offsets into board cells. The first entry of s_dynamicMatches at (4, 4) has pieces
        /// at (4, 4), (3, 3) and (5, 3), and its target at (4, 3). A shift keeps rows, columns and
        /// differences, so a valid pattern passes the constructor again.
        /// </summary>
        public MatchPosition At(int x, int y) =>
            new(x + m_x1, y + m_y1, x + m_x2, y + m_y2, x + m_x3, y + m_y3, x + m_targetX, y + m_targetY);

        /// <summary>
        /// The target counts only if a piece stands on it, as in a ready line. Coordinates must be
        /// of the same sort as the stored ones, offsets or board cells.
        /// </summary>
        public bool HasPieceAt(int x, int y) =>
            (x == m_x1 && y == m_y1) || (x == m_x2 && y == m_y2) || (x == m_x3 && y == m_y3);
    }
}
