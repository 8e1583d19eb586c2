namespace Plumora.Board;

public class MatchSuggesterTests
{
    [Theory]
    // A line of four beats the line of three below it.
    [InlineData("34134/11515/26262/71737/11616", "Line4 2,4 to 2,3")]
    // Of two equal moves the lower one, then the left one.
    [InlineData("1121/3435/2212", "Line3 3,0 to 2,0")]
    // A piece in ice can't be swapped, though it may be part of the line.
    [InlineData("11a4/2365", null)]
    [InlineData("4315/a121/3464", "Line4 2,2 to 2,1")]
    // An empty cell can be moved into.
    [InlineData("11.1/2#32", "Line3 3,1 to 2,1")]
    // Without a swap, a bird is launched towards the middle.
    [InlineData("2345/H456/4567/5671/6712", "Generic1 0,3 to 1,3")]
    [InlineData("23456/34567/4567H/56712/67123", "Generic1 4,2 to 3,2")]
    [InlineData("23/32", null)]
    // A windmill needs a colour beside it.
    [InlineData("#2/W3", "Generic1 0,0 to 1,0")]
    [InlineData("#2/WH", "Generic1 1,0 to 1,1")]
    [InlineData("#2/W#", null)]
    public void TheStrongestMoveIsSuggested(string rows, string? expected)
    {
        using var board = TextRows.Create(rows.Split('/'));
        var match = new MatchSuggester().FindMatchSuggestion(board, new MatchLogic(true), false);
        Assert.Equal(
            expected,
            match is null
                ? null
                : $"{match.MatchType} {match.SwitchFirstX},{match.SwitchFirstY} to {match.SwitchSecondX},{match.SwitchSecondY}");
    }

    [Fact]
    public void ABirdUnderAnotherPieceIsNoMove()
    {
        using var board = TextRows.Create("23", "H2");
        board.Put(0, 0, TileObject.Type.Matchable4);
        Assert.Null(new MatchSuggester().FindMatchSuggestion(board, new MatchLogic(true), false));
    }

    [Fact]
    public void NoMatchAndNoStrongerMoveIsOverlooked()
    {
        Random chance = new(1);
        MatchLogic logic = new(true);
        for (int i = 0; i < 200; i++)
        {
            string[] rows = [.. Enumerable.Range(0, 4).Select(_ => new string(chance.GetItems<char>("12345678.", 4)))];
            using var board = TextRows.Create(rows);
            var cells = Enumerable.Range(0, 16).Select(cell => (X: cell % 4, Y: cell / 4)).ToList();
            Assert.True(cells.Exists(cell => logic.CheckMatch(board.Grid, cell.X, cell.Y)) == logic.ContainsMatches(board.Grid), string.Join('/', rows));

            var strongest = cells.Max(cell => (Match.Type)Math.Max((int)TrySwitch(cell.X, cell.Y, 1, 0), (int)TrySwitch(cell.X, cell.Y, 0, 1)));
            var suggestion = new MatchSuggester().FindMatchSuggestion(board, logic, false);
            Assert.True(strongest == (suggestion?.MatchType ?? Match.Type.Empty), string.Join('/', rows));

            Match.Type TrySwitch(int x, int y, int dx, int dy)
            {
                bool isPossible = board.Grid.GetTopTileObjectType(x, y) != board.Grid.GetTopTileObjectType(x + dx, y + dy)
                    && logic.ApplyTemporaryTopTileSwitch(board.Grid, x, y, x + dx, y + dy);
                Match?[] matches = isPossible ? [logic.GetMatch(board.Grid, x, y, true), logic.GetMatch(board.Grid, x + dx, y + dy, true)] : [];
                logic.CancelTemporaryTopTileSwitch();
                return matches.Select(static match => match?.MatchType ?? Match.Type.Empty).Append(Match.Type.Empty).Max();
            }
        }
    }
}
