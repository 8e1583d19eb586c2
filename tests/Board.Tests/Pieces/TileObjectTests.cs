using static Plumora.Board.TileObject;
using Type = Plumora.Board.TileObject.Type;

namespace Plumora.Board;

public class TileObjectTests
{
    [Fact]
    public void IsDisposedOnceAndKeepsItsFirstReasonAndItsCell()
    {
        using PieceBoard board = new(3, 3);
        var piece = board.Put(1, 1, Type.Matchable1);
        board.Events.Clear();
        piece.Dispose();
        piece.Dispose(DisposeReasons.Match);
        piece.TileX = 2;
        Assert.Equal(["Disposed Matchable1 Damage"], board.Events);
        Assert.Equal((DisposeReasons.Damage, 1, false), (piece.DisposeReason, piece.TileX, piece.CanMove));
    }

    [Fact]
    public void MovesOnceBySpeedThenRests()
    {
        using PieceBoard board = new(5, 5);
        var piece = board.Put(2, 3, Type.Matchable1);
        piece.Update(board, 1);
        piece.SpeedX = 0;
        piece.Z = 0;
        Assert.Equal(1, piece.RestCount);
        piece.SpeedX = 1;
        Assert.Equal((0, false), (piece.RestCount, piece.IsResting));
        piece.Update(board, 1);
        piece.Update(board, 1);
        Assert.Equal((3, 3, 1, true), (piece.X, piece.Y, piece.RestCount, piece.IsResting));
    }

    [Theory]
    [InlineData(0, "")]
    [InlineData(1, "6")]
    [InlineData(2, "3 6")]
    [InlineData(4, "1 3 4 6")]
    [InlineData(5, "1 2 3 4 6")]
    [InlineData(9, "1 2 3 4 5 6")]
    public void ItsStepsAreSpreadOverThePass(int count, string expected)
    {
        using PieceBoard board = new(3, 3);
        var runner = board.Put(new Runner(count));
        board.Step();
        Assert.Equal(expected, string.Join(' ', runner.Steps));
    }

    [Fact]
    public void IsLostWhenItComesToRestInAPit()
    {
        using PieceBoard board = new(3, 3);
        var piece = board.Put(1, 1, Type.Blocker1);
        piece.Update(board, 1);
        piece.Update(board, 1);
        board.Grid.SetTileType(1, 1, GridTile.Type.PassThroughPit);
        piece.Update(board, 1);
        Assert.False(piece.IsDisposed);
        piece.ResetRest();
        piece.Update(board, 1);
        Assert.True(piece.IsDisposed);
    }

    [Fact]
    public void KindsEndWhereTheirRangesEnd() => Assert.Equal(
        (true, false, false, false, false, true),
        (
            IsMatchableType(Type.MatchableRandom3),
            IsStaticType(Type.StaticFlower),
            IsHeroType(Type.HeroChargingBooster),
            IsDuck(Type.FishBasketChained),
            IsEnemyType(Type.DeflectorLeftDown),
            IsGrassRoll(Type.GrassRollHP5)));

    [Theory]
    [InlineData(0, 0, 0)]
    [InlineData(-2, 5, DirFlags.Left | DirFlags.Up)]
    [InlineData(1, -1, DirFlags.Right | DirFlags.Down)]
    public void TellsDirectionsAsBits(int x, int y, int expected) => Assert.Equal(expected, DirFlags.DirToFlags(x, y));

    private sealed class Runner(int updateCount) : TileObject(1, 1, Type.StaticRandom)
    {
        public List<int> Steps { get; } = [];

        public override int UpdateCount => updateCount;

        public override void Update(IGameLogic gameLogic, int timeOffset) => Steps.Add(timeOffset);
    }
}
