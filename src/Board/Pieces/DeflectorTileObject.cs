using System.Numerics;

namespace Plumora.Board;

public class DeflectorTileObject : StaticTileObject
{
    // The two travel directions that may enter; a piece leaves against the other one.
    private readonly int m_directions;

    public DeflectorTileObject(int x, int y, Type type, int health, int directions)
        : base(x, y, type, health)
    {
        m_directions = directions & DirFlags.All;
        int count = BitOperations.PopCount((uint)m_directions);
        if (count != 2)
        {
            throw new ArgumentException("Deflector needs to have two directions - had " + count);
        }
    }

    public override bool IsDeflector => true;

    public override bool BlocksMovingObjects => false;

    public override bool BlocksMovingObject(TileObject tileObject) =>
        !tileObject.IsSingleTile || (m_directions & TravelDirection(tileObject)) == 0;

    public override void UpdateObjectAddedOnTop(TileObject tileObject)
    {
        switch (m_directions & ~TravelDirection(tileObject))
        {
            case DirFlags.Right:
                Deflect(tileObject, -1, 0);
                break;
            case DirFlags.Up:
                Deflect(tileObject, 0, -1);
                break;
            case DirFlags.Left:
                Deflect(tileObject, 1, 0);
                break;
            case DirFlags.Down:
                Deflect(tileObject, 0, 1);
                break;
        }

        tileObject.OnDeflected();
    }

    private static int TravelDirection(TileObject tileObject) =>
        DirFlags.DirToFlags(tileObject.SpeedX, tileObject.SpeedY);

    private static void Deflect(TileObject tileObject, int speedX, int speedY)
    {
        tileObject.SpeedX = speedX;
        tileObject.SpeedY = speedY;
        tileObject.ResetRest();
    }
}
