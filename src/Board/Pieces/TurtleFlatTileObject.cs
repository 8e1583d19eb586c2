namespace Plumora.Board;

public class TurtleFlatTileObject(int x, int y, TileObject.Type type) : EnemyTileObject(x, y, type)
{
    public int Armor => throw new NotImplementedException();
    public TileObject? Luggage => throw new NotImplementedException();

    /// <summary>Takes a piece, already off the board, on the turtle's back.</summary>
    public void AddLuggage(TileObject luggage) => throw new NotImplementedException();
}
