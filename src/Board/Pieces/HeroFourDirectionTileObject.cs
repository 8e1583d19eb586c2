/*
 * Flies one way itself and sends three copies the other ways. ApplyMove starts it from a move,
 * LaunchAfterHit after a hit by another piece, and both finish in LaunchCopies. The original hits
 * the starting cell through UpdateDamage before the copies exist, so they do not hit it again.
 */
namespace Plumora.Board;

/// <summary>A bird that flies in all four directions at once.</summary>
public class HeroFourDirectionTileObject : HeroTileObject
{
    public HeroFourDirectionTileObject(int x, int y, Type type, int damageRange)
        : base(x, y, type, damageRange) { }

    public override int GetHitLaunchDirections(int hitDirection) => DirFlags.All;

    public override int GetLaunchDirections(int inputDirection) => DirFlags.All;

    public override void ApplyMove(int dx, int dy, IGameLogic gameLogic)
    {
        int z = Z;
        // Launch fails while the bird waits for its launcher; then there must be no copies either.
        if (!IsUnitStep(dx, dy) || !Launch(dx, dy, z, gameLogic))
        {
            return;
        }

        UpdateDamage(gameLogic, z, dx, dy, false);
        LaunchCopies(dx, dy, z, 1, gameLogic);
    }

    public override void LaunchAfterHit(IGameLogic gameLogic, int launchCounter)
    {
        EnsureLaunchDirection();
        UpdateDamage(gameLogic, m_launchZ, m_launchSpeedX, m_launchSpeedY, false);
        // Set before the copies are made, because they take over the same counter.
        m_launchCounter = launchCounter + 1;
        Launch(m_launchSpeedX, m_launchSpeedY, m_launchZ, gameLogic);
        LaunchCopies(m_launchSpeedX, m_launchSpeedY, m_launchZ, m_launchCounter, gameLogic);
    }

    private void LaunchCopies(int dx, int dy, int z, int launchCounter, IGameLogic gameLogic)
    {
        // Reversing and swapping the two parts gives the missing directions: for (1, 0) the copies
        // get (-1, 0), (0, 1) and (0, -1).
        LaunchCopyOnTop(-dx, -dy, z, launchCounter, gameLogic);
        LaunchCopyOnTop(dy, dx, z, launchCounter, gameLogic);
        LaunchCopyOnTop(-dy, -dx, z, launchCounter, gameLogic);
    }

    private void LaunchCopyOnTop(int speedX, int speedY, int z, int launchCounter, IGameLogic gameLogic) =>
        LaunchCopy(gameLogic.CreateTileObject(X, Y, Y, TileObjectType), speedX, speedY, z, launchCounter, gameLogic);
}
