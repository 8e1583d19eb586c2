/*
 * Declares tile movement, vortexes and portals, and records whether a movement was ever set.
 * GameLogic applies the movement forces once per turn, on entering ForceUpdate.
 */
namespace Plumora.Board;

public partial class GameGrid
{
    public bool SetTileMovement(int x, int y, int movementX, int movementY)
    {
        // The flag only accumulates: after a call with (1, 0), a call with (0, 0) still returns
        // true.
        m_usesMovement |= movementX != 0 || movementY != 0;
        return m_usesMovement;
    }

    public void ConnectWaterVortexEndPoints() => throw new NotImplementedException();
    public void ValidateVortexes() => throw new NotImplementedException();
    public bool ApplyTileMovementForces() => throw new NotImplementedException();
    public bool ApplyPortalMove() => throw new NotImplementedException();
}
