/*
 * Looks for a hint in two rounds. The first tries each cell with its right and upper neighbour and
 * notes only the types of match that the swap would make; the second builds full matches for the
 * strongest moves and sorts them. If no swap makes a match, a bird that can be moved is suggested
 * instead, and null is returned when there is none either. Swaps are tried through IMatchLogic and
 * cancelled again, so the board stays as it is.
 */
namespace Plumora.Board;

/// <summary>Finds the best move that the player can make on a settled board.</summary>
public class MatchSuggester : IMatchSuggester
{
    private readonly List<Move> m_moves = [];
    private readonly List<Match> m_matches = [];

    public Match? FindMatchSuggestion(IGameLogic gameLogic, IMatchLogic matchLogic, bool validateMatches)
    {
        var grid = gameLogic.Grid;
        // A board that still has matches isn't settled, so no move is suggested for it.
        if (validateMatches && matchLogic.ContainsMatches(grid))
        {
            return null;
        }

        m_moves.Clear();
        for (int y = 0; y < grid.Height; y++)
        {
            for (int x = 0; x < grid.Width; x++)
            {
                // Right and up are enough: the left and lower neighbours were paired with this
                // cell on their own turn.
                AddMove(grid, matchLogic, x, y, 1, 0);
                AddMove(grid, matchLogic, x, y, 0, 1);
            }
        }

        if (m_moves.Count == 0)
        {
            return FindHeroMove(grid);
        }

        // Only the strongest matches can come first, unless two of them are equal: then the sort of all decides.
        SortMatches(grid, matchLogic, m_moves.Max(static move => move.Strongest));
        if (m_matches.Count > 1 && m_matches[0].CompareTo(m_matches[1]) == 0)
        {
            // The sort isn't stable, so which of two equal matches comes first depends on the
            // whole list. Empty is the lowest type and lets every move in.
            SortMatches(grid, matchLogic, Match.Type.Empty);
        }

        return m_matches[0];
    }

    private void AddMove(GameGrid grid, IMatchLogic matchLogic, int x, int y, int dx, int dy)
    {
        int neighbourX = x + dx;
        int neighbourY = y + dy;
        var survey = grid.Survey.Matches;
        bool mayMatch = survey.MayMatchComingFrom(DirFlags.DirToFlags(dx, dy), x, y);
        bool mayNeighbourMatch = survey.MayMatchComingFrom(DirFlags.DirToFlags(-dx, -dy), neighbourX, neighbourY);
        // Swapping equal colours changes nothing, and two cells without a usable colour count as
        // equal too. Applying the swap comes last, so when any earlier test leaves the method
        // there is no swap to cancel.
        if ((!mayMatch && !mayNeighbourMatch)
            || GetMatchableType(grid, x, y) == GetMatchableType(grid, neighbourX, neighbourY)
            || grid.GetTopTileObjectInIce(x, y) || grid.GetTopTileObjectInIce(neighbourX, neighbourY)
            || !matchLogic.ApplyTemporaryTopTileSwitch(grid, x, y, neighbourX, neighbourY))
        {
            return;
        }

        // A swap can make a match at both ends, so each end is asked, unless the survey has ruled
        // it out.
        var type = mayMatch ? matchLogic.FindMatchType(grid, x, y) : Match.Type.Empty;
        var neighbourType = mayNeighbourMatch ? matchLogic.FindMatchType(grid, neighbourX, neighbourY) : Match.Type.Empty;
        matchLogic.CancelTemporaryTopTileSwitch();
        if (type != Match.Type.Empty || neighbourType != Match.Type.Empty)
        {
            m_moves.Add(new Move(x, y, neighbourX, neighbourY, type, neighbourType));
        }
    }

    /// <summary>Puts the best of all matches of that strength or more first.</summary>
    private void SortMatches(GameGrid grid, IMatchLogic matchLogic, Match.Type weakest)
    {
        m_matches.Clear();
        foreach (var move in m_moves)
        {
            if (move.Strongest >= weakest)
            {
                m_matches.Add(FindMatch(grid, matchLogic, move));
            }
        }

        BoardSort.Sort(m_matches);
    }

    private static Match FindMatch(GameGrid grid, IMatchLogic matchLogic, Move move)
    {
        // AddMove cancelled its swap, so it is applied again while the matches are built; only
        // then does Match see which piece has to move.
        matchLogic.ApplyTemporaryTopTileSwitch(grid, move.X, move.Y, move.NeighbourX, move.NeighbourY);
        var neighbourMatch = move.NeighbourType != Match.Type.Empty ? matchLogic.GetMatch(grid, move.NeighbourX, move.NeighbourY, true) : null;
        var match = move.Type != Match.Type.Empty ? matchLogic.GetMatch(grid, move.X, move.Y, true) : null;
        matchLogic.CancelTemporaryTopTileSwitch();
        // Of two matches the better one is kept, and on a tie the neighbour's. A noted move has a
        // type at one end at least, so match isn't null when there is no neighbour match.
        return neighbourMatch is not null && (match is null || neighbourMatch.CompareTo(match) <= 0) ? neighbourMatch : match!;
    }

    /// <summary>
    /// A dry piece, a piece without a colour and an empty cell all count as Empty.
    /// </summary>
    private static TileObject.Type GetMatchableType(GameGrid grid, int x, int y) =>
        grid.GetTopTileObject(x, y) is { IsDry: false } top && TileObject.IsMatchableType(top.TileObjectType)
            ? top.TileObjectType
            : TileObject.Type.Empty;

    private static Match? FindHeroMove(GameGrid grid)
    {
        foreach (var tileObject in grid.LiveTileObjects)
        {
            // A bird under another piece can't be launched.
            if (tileObject is { IsHero: true, Z: 0, IsLuggage: false }
                && grid.GetTopTileObject(tileObject.TileX, tileObject.TileY) == tileObject
                && GetTileToMoveOnto(grid, tileObject) is { } tile)
            {
                // The bird is paired with the cell it should enter, not its own. Match therefore
                // finds a difference and reports the move as its swap.
                return new Match(Match.Type.Generic1, [tileObject], [tile], grid);
            }
        }

        return null;
    }

    /// <summary>A charging booster needs a colour beside it, on whichever side.</summary>
    private static IGridTile? GetTileToMoveOnto(GameGrid grid, TileObject hero)
    {
        var middle = GetTileTowardsMiddle(grid, hero.TileX, hero.TileY);
        // A charging booster may get no cell at all; FindHeroMove then goes on to the next bird.
        return hero is not ChargingBoosterTileObject || HasTarget(middle)
            ? middle
            : grid.GetNeigbours(hero.TileX, hero.TileY).Find(HasTarget);

        bool HasTarget(IGridTile? tile) => tile is not null && ChargingBoosterTileObject.IsTarget(grid.GetTopTileObject(tile.X, tile.Y));
    }

    private static IGridTile? GetTileTowardsMiddle(GameGrid grid, int x, int y)
    {
        // The move goes away from the nearer edge, and vertically on a tie. On a 9 by 9 board (1,
        // 4) has the distances 1 and 4 and leads to (2, 4), while (0, 0) leads to (0, 1).
        int edgeX = Math.Min(x, grid.Width - 1 - x);
        int edgeY = Math.Min(y, grid.Height - 1 - y);
        return edgeX < edgeY
            ? grid.GetTile(x < grid.Width / 2 ? x + 1 : x - 1, y)
            : grid.GetTile(x, y < grid.Height / 2 ? y + 1 : y - 1);
    }

    /// <summary>Two cells that can change places, and the match that this makes at each of them.</summary>
    private readonly record struct Move(int X, int Y, int NeighbourX, int NeighbourY, Match.Type Type, Match.Type NeighbourType)
    {
        public Match.Type Strongest => Type > NeighbourType ? Type : NeighbourType;
    }
}
