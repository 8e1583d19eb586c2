using static Plumora.Board.TileObject;
using Type = Plumora.Board.TileObject.Type;

namespace Plumora.Board;

public class BombNestTests
{
    [Fact]
    public void EggsBreakByColourOrByChanceAndTheFifthBlastsTheBoard()
    {
        using var board = TextRows.Create("..2345", "..3456", "111222");
        var nest = (BombNestTileObject)board.Put(0, 1, Type.BombNest);
        Type[] eggs = [Type.Matchable3, Type.Matchable1, Type.Matchable2, Type.Matchable1, Type.Matchable5];
        nest.EggsColors = [.. eggs.Select(egg => new EggsColorObject(egg))];
        MatchLogic logic = new(false);
        var ones = logic.GetMatch(board.Grid, 0, 0, true)!;
        var twos = logic.GetMatch(board.Grid, 5, 0, true)!;

        nest.ApplyCollateralDamage(board, ones);
        Assert.Equal((1, 4), (nest.EggBreakIndex, nest.Health));
        nest.ApplyCollateralDamage(board, ones);
        nest.ApplyCollateralDamage(board, ones);
        Assert.Equal((3, 3), (nest.EggBreakIndex, nest.Health));
        nest.ApplyCollateralDamage(board, twos);

        HeroTileObject bird = new(0, 0, Type.Hero1, 0);
        nest.ApplyDamage(bird, board, DisposeReasons.Unknown);
        nest.ApplyDamage(bird, board, DisposeReasons.Unknown);
        Assert.Equal(1, nest.Health);
        nest.UpdateTurnEnded(board);
        nest.ApplyDamage(bird, board, DisposeReasons.Unknown);
        Assert.Equal((0, false), (nest.Health, nest.IsDisposed));

        board.Put(2, 0, Type.Static4);
        board.Settle();
        Assert.Equal(DisposeReasons.ExplodedByLava, nest.DisposeReason);
        Assert.Equal([Type.Static4], board.Grid.GetTileObjects().Select(piece => piece.TileObjectType));
    }
}
