using Type = Plumora.Board.TileObject.Type;

namespace Plumora.Board;

public class MatchTests
{
    [Theory]
    [InlineData("2341/1115/2312", 0, 1, Match.Type.Line3, 3)]
    [InlineData("2341/1111/2312", 1, 1, Match.Type.Line4, 4)]
    [InlineData("11111/22333", 4, 1, Match.Type.Line5, 5)]
    [InlineData("1111111/2233344", 0, 1, Match.Type.Line5, 7)]
    [InlineData("1234/1243/1112", 0, 0, Match.Type.L5, 5)]
    [InlineData("1234/1243/1112", 2, 0, Match.Type.Line3, 3)]
    [InlineData("1234/1243/1111", 0, 0, Match.Type.L5, 6)]
    [InlineData("1112/3132/2133", 1, 2, Match.Type.T5, 5)]
    [InlineData("2123/1112/3133", 1, 1, Match.Type.T5, 5)]
    [InlineData("21234/11111/31334", 1, 1, Match.Type.Line5, 7)]
    [InlineData("2342/2113/3114", 2, 0, Match.Type.Square4, 4)]
    [InlineData("2311/2113/3114", 1, 0, Match.Type.Square4, 5)]
    [InlineData("2342/1113/3114", 1, 1, Match.Type.Square4, 5)]
    [InlineData("1111/1124/2332", 0, 2, Match.Type.Line4, 4)]
    [InlineData("1a1/234", 0, 1, Match.Type.Line3, 3)]
    [InlineData("1H11/2342", 2, 1, null, 0)]
    [InlineData("11.1/2342", 0, 1, null, 0)]
    public void EveryShapeIsFound(string rows, int x, int y, Match.Type? type, int tiles)
    {
        using var board = TextRows.Create(rows.Split('/'));
        var match = new MatchLogic(true).GetMatch(board.Grid, x, y, true);
        Assert.Equal((type, tiles), (match?.MatchType, match?.TileCount ?? 0));
        Assert.Equal(tiles, match?.ObjectCount ?? 0);
    }

    [Fact]
    public void WhatIsntAtRestOnFirmGroundMatchesNothing()
    {
        using var board = TextRows.Create("111", "233");
        MatchLogic logic = new(false);
        Assert.True(logic.ContainsMatches(board.Grid));

        var piece = board.Grid.GetTopTileObject(2, 1)!;
        piece.SpeedY = -1;
        Assert.False(logic.ContainsMatches(board.Grid));
        piece.SpeedY = 0;
        piece.IsDry = true;
        Assert.False(logic.ContainsMatches(board.Grid));
        piece.IsDry = false;
        board.Grid.SetTileType(0, 1, GridTile.Type.PassThroughPit);
        Assert.False(logic.ContainsMatches(board.Grid));

        using var square = TextRows.Create("11", "11");
        Assert.False(logic.ContainsMatches(square.Grid));
        logic.SetIsSquareMatchOn(true);
        Assert.True(logic.ContainsMatches(square.Grid));
    }

    [Fact]
    public void ATriedSwapShowsTheMoveAndLeavesTheBoardAlone()
    {
        using var board = TextRows.Create("341.", "1121", "2#32");
        MatchLogic logic = new(true);

        Assert.True(logic.ApplyTemporaryTopTileSwitch(board.Grid, 2, 2, 2, 1));
        var match = logic.GetMatch(board.Grid, 2, 1, true)!;
        logic.CancelTemporaryTopTileSwitch();

        Assert.Equal(Match.Type.Line4, match.MatchType);
        Assert.Equal(
            (true, 2, 2, 2, 1, 3),
            (match.RequiresSwitch, match.SwitchFirstX, match.SwitchFirstY, match.SwitchSecondX, match.SwitchSecondY,
                match.GetMatchSwitchDirection()));
        Assert.False(logic.ContainsMatches(board.Grid));

        Assert.True(logic.ApplyTemporaryTopTileSwitch(board.Grid, 2, 2, 3, 2));
        logic.CancelTemporaryTopTileSwitch();
        Assert.False(logic.ApplyTemporaryTopTileSwitch(board.Grid, 0, 0, 1, 0));
        Assert.False(logic.ApplyTemporaryTopTileSwitch(board.Grid, 0, 3, 1, 3));
    }

    [Fact]
    public void TheBirdComesWhereThePieceMovedLast()
    {
        using var board = TextRows.Create("1111", "2342");
        TileObject[] pieces = [.. Enumerable.Range(0, 4).Select(x => board.Grid.GetTopTileObject(x, 1)!)];
        foreach (var piece in pieces)
        {
            piece.ApplyRest(board);
        }

        pieces[2].ResetRest();
        var match = new MatchLogic(true).GetMatch(board.Grid, 0, 1, true)!;
        Assert.Equal((2, 1, 0), (match.X, match.Y, match.Z));
        new Match4Handler().HandleMatch(match.X, match.Y, match.MatchType, board);
        var bird = board.Grid.GetTopTileObject(2, 1)!;
        Assert.Equal(
            (Type.Hero1, TileObject.Creators.Match, true),
            (bird.TileObjectType, bird.Creator, bird.IsCollectColorPartyToken));

        using var icy = TextRows.Create("aa1a", "2342");
        match = new MatchLogic(true).GetMatch(icy.Grid, 0, 1, true)!;
        Assert.Equal((true, 2), (match.WasSomeInIce, match.X));
    }

    [Fact]
    public void GemsOfItsColourDrawEnergyFromAMatch()
    {
        using var board = TextRows.Create("....", "222.", "....");
        board.Put(0, 2, Type.ColoredLava2);
        board.Put(1, 2, Type.ColoredLava1);
        board.Put(3, 1, Type.GemblockMarble2);
        board.Put(3, 0, Type.GemblockMarble2);
        var match = new MatchLogic(true).GetMatch(board.Grid, 0, 1, true)!;
        Assert.Equal(["0,2,0", "3,1,0"], match.NeighbouringGemPositions.Select(cell => cell.ToString()).Order());
    }

    // The first match may be a square, the second is a line.
    [Theory]
    [InlineData("11111/12233/13322", 2, 2, 0, 1, true, false)]
    [InlineData("2111/2113/3342", 2, 1, 1, 2, true, false)]
    [InlineData("1111/1124/2332", 0, 1, 3, 2, false, true)]
    [InlineData("111/234/222", 0, 2, 0, 0, false, false)]
    public void OfTwoMatchesThatShareACellOneWins(
        string rows, int x1, int y1, int x2, int y2, bool firstWins, bool secondWins)
    {
        using var board = TextRows.Create(rows.Split('/'));
        var first = new MatchLogic(true).GetMatch(board.Grid, x1, y1, true)!;
        var second = new MatchLogic(false).GetMatch(board.Grid, x2, y2, true)!;
        Assert.Equal(
            (firstWins, secondWins),
            (first.OverlapsAndHasHigherPriority(second), second.OverlapsAndHasHigherPriority(first)));
    }

    [Fact]
    public void ComparingWithNothingFailsPlainly()
    {
        using var board = TextRows.Create("111", "222");
        var match = new MatchLogic(true).GetMatch(board.Grid, 0, 0, true)!;
        Assert.Equal("Comparing Match against null", Assert.Throws<ArgumentNullException>(() => match.CompareTo(null)).Message);
        Assert.Equal(
            "Comparing Match against invalid object", Assert.Throws<ArgumentException>(() => match.CompareTo("match")).Message);
    }
}
