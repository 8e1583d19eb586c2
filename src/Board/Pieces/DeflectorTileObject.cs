/*
 * Turns pieces that enter its cell. BlocksMovingObject lets in only single-tile pieces that travel
 * in one of two configured directions, and UpdateObjectAddedOnTop then gives an entering piece the
 * speed that WayOut works out. Both read the travel direction from the piece's current speed, so
 * that speed must still be the incoming one when they run.
 */
using System.Numerics;

namespace Plumora.Board;

public class DeflectorTileObject : StaticTileObject
{
    // The two travel directions that may enter; a piece leaves against the other one.
    private readonly int m_directions;

    public DeflectorTileObject(int x, int y, Type type, int health, int directions)
        : base(x, y, type, health)
    {
        // Bits outside the four directions are dropped before counting, so they can neither help
        // nor spoil the count of two.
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
        // With Right and Up configured, a piece travelling Up leaves Right over, and so goes Left.
        // A direction outside the pair leaves both bits, which matches no case and gives zero, so
        // the speed stays as it is.
        if (WayOut(TravelDirection(tileObject)) is { IsZero: false } way)
        {
            tileObject.SpeedX = way.x;
            tileObject.SpeedY = way.y;
            tileObject.ResetRest();
        }

        // Called even when the speed was left unchanged.
        tileObject.OnDeflected();
    }

    /// <summary>Where a piece goes on that comes in with this direction; zero when it can't come in.</summary>
    public IntVec2 WayOut(int travelDirection) => (m_directions & ~travelDirection) switch
    {
        DirFlags.Right => IntVec2.Left,
        DirFlags.Up => IntVec2.Down,
        DirFlags.Left => IntVec2.Right,
        DirFlags.Down => IntVec2.Up,
        _ => IntVec2.Zero,
    };

    private static int TravelDirection(TileObject tileObject) =>
        DirFlags.DirToFlags(tileObject.SpeedX, tileObject.SpeedY);
}
