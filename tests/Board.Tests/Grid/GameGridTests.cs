using static Plumora.Board.TileObject;

namespace Plumora.Board;

public class GameGridTests
{
    [Fact]
    public void PiecesFindTheirLayer()
    {
        GameGrid grid = new(4, 4, null);
        var first = Put(grid, 0, 0, 5, new TileObject(0, 0, TileObject.Type.StaticRandom));
        var below = Put(grid, 0, 0, 0, new TileObject(0, 0, TileObject.Type.StaticRandom));
        Assert.Equal((0, 1), (below.Z, first.Z));

        Put(grid, 1, 0, 0, new StaticTileObject(1, 0, TileObject.Type.StaticHuge1, 2, 2, 2));
        Assert.Equal(1, Put(grid, 2, 1, 0, new TileObject(2, 1, TileObject.Type.StaticRandom)).Z);
        Assert.Equal(1, grid.GetStaticHeight(1, 1));

        TileObject large = new(2, 2, TileObject.Type.HeroHuge1, 2, 2);
        Assert.False(grid.AddTileObject(3, 2, 0, large));
        Assert.False(grid.AddTileObject(2, 1, 0, new StaticTileObject(2, 1, TileObject.Type.Static4, -1) { TileX = 1 }));
        Assert.Equal((-1, 0, 0), (large.TileX, grid.GetTileObjectCount(3, 2), grid.GetTileObjectCount(3, 3)));
        Assert.True(grid.AddTileObject(2, 2, 0, large));
    }

    [Fact]
    public void ARefusedSwitchChangesNothing()
    {
        GameGrid grid = new(3, 1, null);
        var plain = Put(grid, 0, 0, 0, new MatchableTileObject(0, 0, TileObject.Type.Matchable1));
        var block = Put(grid, 1, 0, 0, new StaticTileObject(1, 0, TileObject.Type.Static1, 2));
        Assert.False(grid.SwitchTileObjects(0, 0, 1, 0, 0, false, true, MoveReasons.MovedByPlayer));

        grid.RemoveTileObject(block);
        var covered = Put(grid, 1, 0, 0, new MatchableTileObject(1, 0, TileObject.Type.Matchable2));
        grid.AddTileObject(1, 0, block);
        block.CanMove = true;
        Assert.False(grid.SwitchTileObjects(0, 0, 1, 0, 0, false, true, MoveReasons.MovedByPlayer));
        Assert.Equal((0, 1, 1), (plain.TileX, covered.TileX, block.Z));
    }

    [Fact]
    public void ALargePieceStaysWhileABlockStandsOnIt()
    {
        GameGrid grid = new(2, 3, null);
        var large = Put(grid, 0, 1, 0, new TileObject(0, 1, TileObject.Type.HeroHuge1, 2, 2));
        var block = Put(grid, 1, 1, 1, new TurtleCactusTileObject(1, 1, TileObject.Type.EnemyTurtleCactus));
        Assert.False(grid.MoveTileObject(large, 0, 0, MoveReasons.Cascading));
        Assert.Equal((1, large), (large.TileY, grid.GetTileObject(1, 2, 0)));

        grid.RemoveTileObject(block);
        Assert.True(grid.MoveTileObject(large, 0, 0, MoveReasons.Cascading));
        Assert.Equal(0, large.TileY);
    }

    [Fact]
    public void ASmoothSwitchTravelsAndPassesItsReasonOn()
    {
        GameGrid grid = new(2, 1, null);
        var enemy = Put(grid, 0, 0, 0, new TileObject(0, 0, TileObject.Type.StaticRandom));
        var other = Put(grid, 1, 0, 0, new TileObject(1, 0, TileObject.Type.StaticRandom));
        Assert.True(grid.MoveTileObject(enemy, 1, 0, MoveReasons.SelfMoved));
        Assert.Equal((1, 0, 1, MoveReasons.SelfMoved), (enemy.TileX, enemy.X, enemy.SpeedX, enemy.MoveReason));
        Assert.Equal((0, 1, -1, MoveReasons.MovedByEnemy), (other.TileX, other.X, other.SpeedX, other.MoveReason));
    }

    [Fact]
    public void OutsideTheBoardTheAnswersAreNeutral()
    {
        GameGrid grid = new(2, 2, null);
        Assert.Equal(
            (GridTile.Type.Inactive, -1, -1, false, null, 0),
            (grid.GetTileType(2, 0), grid.GetTileObjectCount(-1, 0), grid.GetStaticHeight(0, 9), grid.CanMoveThrough(5, 5, 0), grid.GetTile(0, 2), grid.GetTileObjectCount(0, 0)));
        Assert.Same(grid.GetTileObjects(), grid.GetTileObjects());
    }

    private static TileObject Put(GameGrid grid, int x, int y, int z, TileObject tileObject)
    {
        Assert.True(grid.AddTileObject(x, y, z, tileObject));
        return tileObject;
    }
}
