using static Plumora.Board.TileObject;
using Type = Plumora.Board.TileObject.Type;

namespace Plumora.Board;

public class HeroTests
{
    [Theory]
    [InlineData(Type.Hero1, 2, 1, 1, 0, "3,1 4,1 5,1 6,1 7,1", "10,1")]
    [InlineData(Type.Hero1, 2, 1, 0, -1, "2,0", "2,-3")]
    [InlineData(Type.Hero2, 5, 2, 1, 0, "5,1 6,1 7,1 6,2 7,2 5,3 6,3 7,3", "10,2")]
    [InlineData(Type.Hero2, 1, 3, 0, 1, "0,3 2,3 0,4 1,4 2,4", "1,8")]
    [InlineData(Type.HeroHuge1, 4, 2, 1, 0, "6,2 7,2 6,3 7,3", "10,2")]
    public void HitsItsPathAndIsGoneTwoCellsPastTheBoard(
        Type type, int x, int y, int dx, int dy, string hits, string end)
    {
        using PieceBoard board = new(8, 5);
        var bird = board.Put(x, y, type);
        board.Fill(Type.Blocker3);
        List<TileObject> blocks = [.. board.Grid.GetTileObjects().Where(piece => piece.IsBreakable)];

        board.Move(bird, dx, dy);

        Assert.Equal(hits, board.Damaged(blocks));
        Assert.All(blocks, block => Assert.True(block.Damage <= 1));
        Assert.Equal((true, end), (bird.IsDisposed, $"{bird.X},{bird.Y}"));
        Assert.Equal(["Consumed " + type, $"Disposed {type} Damage"], board.Events.TakeLast(2));
    }

    [Fact]
    public void ABirdThatIsHitFliesAcrossOnceTheOtherHasGone()
    {
        using PieceBoard board = new(6, 4);
        var first = board.Put(1, 1, Type.Hero1);
        var hit = (HeroTileObject)board.Put(4, 1, Type.Hero1);
        var above = board.Put(4, 3, Type.Blocker2);
        var below = board.Put(4, 0, Type.Blocker2);
        board.Events.Clear();

        board.Move(first, 1, 0);

        Assert.Equal(
            [
                "Launched Hero1 1,0",
                "Consumed Hero1",
                "Disposed Hero1 Damage",
                "Launched Hero1 0,1",
                "Created Hero1",
                "Launched Hero1 0,-1",
            ],
            board.Events.Where(line => !line.StartsWith("Damaged") && !line.StartsWith("ZChanged")).Take(6));
        Assert.Equal((1, 1, 2), (above.Health, below.Health, hit.LaunchCounter));
        Assert.False(board.Grid.HasHeroes);
    }

    [Fact]
    public void ABirdFliesInFourDirectionsAtOnce()
    {
        using PieceBoard board = new(5, 5);
        var bird = board.Put(2, 2, Type.Hero3);
        board.Fill(Type.Blocker3);
        List<TileObject> blocks = [.. board.Grid.GetTileObjects().Where(piece => piece.IsBreakable)];
        board.Events.Clear();

        board.Move(bird, -1, 0);

        Assert.Equal(
            ["Launched Hero3 -1,0", "Launched Hero3 1,0", "Launched Hero3 0,-1", "Launched Hero3 0,1"],
            board.Events.Where(line => line.StartsWith("Launched")));
        Assert.Equal("2,0 2,1 0,2 1,2 3,2 4,2 2,3 2,4", board.Damaged(blocks));
        Assert.False(board.Grid.HasHeroes);
    }

    [Fact]
    public void WhatStopsABirdIsHitFirst()
    {
        using PieceBoard board = new(6, 3);
        var bird = board.Put(0, 1, Type.Hero1);
        var wall = board.Put(2, 1, Type.Static7);
        var behind = board.Put(3, 1, Type.Blocker1);
        board.Move(bird, 1, 0);
        Assert.Equal((1, false, true), (wall.Health, behind.IsDisposed, bird.IsDisposed));
    }

    [Fact]
    public void ABirdInARingOfDeflectorsIsGoneAfterOneRound()
    {
        using PieceBoard board = new(5, 5);
        board.Put(3, 1, Type.DeflectorLeftUp);
        board.Put(3, 3, Type.DeflectorLeftDown);
        board.Put(1, 3, Type.DeflectorRightDown);
        board.Put(1, 1, Type.DeflectorRightUp);
        var bird = board.Put(2, 1, Type.Hero1);
        List<TileObject> seen = [board.Put(2, 3, Type.Blocker3), board.Put(1, 2, Type.Blocker3), board.Put(3, 2, Type.Blocker3)];

        board.Move(bird, 1, 0);

        Assert.All(seen, block => Assert.Equal(1, block.Damage));
        Assert.Equal((true, "3,1"), (bird.IsDisposed, $"{bird.X},{bird.Y}"));
    }

    [Theory]
    [InlineData(Type.Enemy1, DisposeReasons.Damage)]
    [InlineData(Type.Enemy10, DisposeReasons.ExplodedByLavaLizard)]
    [InlineData(Type.Lava, DisposeReasons.ExplodedByLava)]
    public void EnemiesAndExplosivesEndABird(Type damager, DisposeReasons reason)
    {
        using PieceBoard board = new(3, 3);
        var bird = board.Put(1, 1, Type.Hero1);
        bird.ApplyDamage(null, board, DisposeReasons.Unknown);
        Assert.False(bird.IsDisposed);
        bird.ApplyDamage(board.Put(0, 0, damager), board, DisposeReasons.Unknown);
        Assert.Equal((true, reason), (bird.IsDisposed, bird.DisposeReason));
    }

    [Fact]
    public void TheNestSendsABirdWhereTheDrawSays()
    {
        string[] directions = ["0,1", "1,0", "0,-1", "-1,0"];
        for (long seed = 1; seed <= 8; seed++)
        {
            using PieceBoard board = new(5, 5, seed);
            var bird = board.Put(2, 2, Type.Hero1);
            var nest = board.Put(0, 0, Type.BombNest);
            GameRandom draws = new(0);
            draws.SetSeed(board.Random.GetSeed() ^ 0x5DEECE66D);
            board.Events.Clear();

            bird.ApplyDamage(nest, board, DisposeReasons.Unknown);
            nest.Dispose();
            board.Settle();

            Assert.Equal("Launched Hero1 " + directions[draws.NextInt(4)], board.Events.First(line => line.StartsWith("Launched")));
        }
    }

    // The first hit of a bird that hasn't started yet tells no direction.
    [Fact]
    public void ABirdHitWithoutADirectionFliesSideways()
    {
        using PieceBoard board = new(5, 3);
        var lower = board.Put(2, 1, Type.Hero3);
        TileObject hitter = new HeroTileObject(0, 0, Type.Hero1, 0);
        lower.ApplyDamage(hitter, board, DisposeReasons.Unknown);
        hitter.Dispose();
        board.Settle();
        Assert.True(lower.IsDisposed);
        Assert.False(board.Grid.HasHeroes);
    }

    [Fact]
    public void ABirdFromGrassSpreadsGrass()
    {
        using PieceBoard board = new(5, 3);
        board.Grid.SetTileType(1, 1, GridTile.Type.Grass);
        var bird = board.Put(1, 1, Type.Hero1);
        board.Put(2, 1, Type.Matchable1);
        board.Put(3, 1, Type.Static4);
        board.Move(bird, 1, 0);
        Assert.Equal(
            (GridTile.Type.Grass, GridTile.Type.Normal),
            (board.Grid.GetTileType(2, 1), board.Grid.GetTileType(3, 1)));
    }

    [Fact]
    public void TheChargingBoosterClearsOneColor()
    {
        using PieceBoard board = new(4, 2);
        var booster = board.Put(1, 0, Type.HeroChargingBooster);
        board.Put(2, 0, Type.Matchable5);
        board.Put(0, 1, Type.MatchableInIce5);
        board.Put(3, 1, Type.MatchableInGoo5);
        var other = board.Put(1, 1, Type.Matchable4);
        var crate = board.Put(0, 0, Type.Static1);
        board.Events.Clear();

        board.Move(booster, -1, 0);
        Assert.Empty(board.Events);
        board.Move(booster, 1, 0);

        string cleared = "Disposed Matchable5 ChargingBooster";
        Assert.Equal([cleared, cleared, cleared, "Disposed HeroChargingBooster Damage"], board.Events);
        Assert.Equal((false, false), (other.IsDisposed, crate.IsDisposed));
    }
}
