namespace Plumora.Board;

/// <summary>Finds the best move that the player can make on a settled board.</summary>
public class MatchSuggester : IMatchSuggester
{
    private readonly List<Match> m_matches = [];

    public Match? FindMatchSuggestion(IGameLogic gameLogic, IMatchLogic matchLogic, bool validateMatches)
    {
        var grid = gameLogic.Grid;
        if (validateMatches && matchLogic.ContainsMatches(grid))
        {
            return null;
        }

        m_matches.Clear();
        for (int y = 0; y < grid.Height; y++)
        {
            for (int x = 0; x < grid.Width; x++)
            {
                AddSwitchMatch(grid, matchLogic, x, y, 1, 0);
                AddSwitchMatch(grid, matchLogic, x, y, 0, 1);
            }
        }

        if (m_matches.Count == 0)
        {
            return FindHeroMove(grid);
        }

        BoardSort.Sort(m_matches);
        return m_matches[0];
    }

    private void AddSwitchMatch(GameGrid grid, IMatchLogic matchLogic, int x, int y, int dx, int dy)
    {
        int neighbourX = x + dx;
        int neighbourY = y + dy;
        var survey = grid.Survey.Matches;
        bool mayMatch = survey.MayMatchComingFrom(DirFlags.DirToFlags(dx, dy), x, y);
        bool mayNeighbourMatch = survey.MayMatchComingFrom(DirFlags.DirToFlags(-dx, -dy), neighbourX, neighbourY);
        if ((!mayMatch && !mayNeighbourMatch)
            || GetMatchableType(grid, x, y) == GetMatchableType(grid, neighbourX, neighbourY)
            || grid.GetTopTileObjectInIce(x, y) || grid.GetTopTileObjectInIce(neighbourX, neighbourY)
            || !matchLogic.ApplyTemporaryTopTileSwitch(grid, x, y, neighbourX, neighbourY))
        {
            return;
        }

        var neighbourMatch = mayNeighbourMatch ? matchLogic.GetMatch(grid, neighbourX, neighbourY, true) : null;
        var match = mayMatch ? matchLogic.GetMatch(grid, x, y, true) : null;
        matchLogic.CancelTemporaryTopTileSwitch();

        if (neighbourMatch is not null && (match is null || neighbourMatch.CompareTo(match) <= 0))
        {
            match = neighbourMatch;
        }

        if (match is not null)
        {
            m_matches.Add(match);
        }
    }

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
                && GetTileTowardsMiddle(grid, tileObject.TileX, tileObject.TileY) is { } tile)
            {
                return new Match(Match.Type.Generic1, [tileObject], [tile], grid);
            }
        }

        return null;
    }

    private static IGridTile? GetTileTowardsMiddle(GameGrid grid, int x, int y)
    {
        int edgeX = Math.Min(x, grid.Width - 1 - x);
        int edgeY = Math.Min(y, grid.Height - 1 - y);
        return edgeX < edgeY
            ? grid.GetTile(x < grid.Width / 2 ? x + 1 : x - 1, y)
            : grid.GetTile(x, y < grid.Height / 2 ? y + 1 : y - 1);
    }
}
