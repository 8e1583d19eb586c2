/*
 * Replaces the straight flight with a single jump. ApplyMove and LaunchAfterHit both reserve a
 * target with TryHitObject, note the start in PrepareJump and take off. From then on UpdateDamage
 * leads the bird through its stages: start cell, neighbours, target. Nothing here clears
 * m_isJumping, so a bird that has begun its jump ignores further launches.
 */
namespace Plumora.Board;

/// <summary>A bird that hits around its start, then jumps onto a target of its own choice.</summary>
public class HeroSmartTargetTileObject : HeroTileObject
{
    private SmartTarget? m_smartTarget;
    private IntVec3 m_jumpStart;
    private bool m_isJumping;
    private bool m_hasLanded;

    public HeroSmartTargetTileObject(int x, int y, Type type, int damageRange)
        : base(x, y, type, damageRange) { }

    public IntVec3 JumpStart => m_jumpStart;

    public override int GetHitLaunchDirections(int hitDirection) => DirFlags.All;

    public override int GetLaunchDirections(int inputDirection) => DirFlags.All;

    public override void ApplyMove(int dx, int dy, IGameLogic gameLogic)
    {
        if (!IsUnitStep(dx, dy) || m_isJumping)
        {
            return;
        }

        TryHitObject(gameLogic);
        if (Launch(dx, dy, Z, gameLogic))
        {
            // Has to come before UpdateDamage, which hits the cell stored in m_jumpStart.
            PrepareJump(gameLogic);
            UpdateDamage(gameLogic, Z, dx, dy, false);
        }
    }

    /// <summary>
    /// Unlike the base method this doesn't look for grass along a flight line; PrepareJump checks
    /// the bird's own cell instead.
    /// </summary>
    public override bool Launch(int speedX, int speedY, int z, IGameLogic gameLogic) =>
        StartFlying(speedX, speedY, z, MoveReasons.HeroJumping);

    public override void LaunchAfterHit(IGameLogic gameLogic, int launchCounter)
    {
        if (m_isJumping)
        {
            return;
        }

        TryHitObject(gameLogic);
        PrepareJump(gameLogic);
        Launch(m_launchSpeedX, m_launchSpeedY, m_launchZ, gameLogic);
        UpdateDamage(gameLogic, m_launchZ, m_launchSpeedX, m_launchSpeedY, false);
        m_launchCounter = launchCounter + 1;
    }

    /// <summary>
    /// The call at launch has move false and hits the start cell. The first moving call hits the
    /// four neighbours and aims at the target, and the next one damages the target and disposes the
    /// bird. m_hasLanded tells the two moving calls apart.
    /// </summary>
    public override void UpdateDamage(IGameLogic gameLogic, int z, int dx, int dy, bool move)
    {
        if (!move)
        {
            Hit(gameLogic, m_jumpStart.x, m_jumpStart.y, m_launchZ);
            m_hasLanded = false;
        }
        else if (!m_hasLanded)
        {
            m_hasLanded = true;
            HitNeighbour(gameLogic, 0, 1);
            HitNeighbour(gameLogic, 1, 0);
            HitNeighbour(gameLogic, 0, -1);
            HitNeighbour(gameLogic, -1, 0);
            // The speed is the whole distance, not a unit step: from (2, 3) to a target at (6, 1)
            // it is (4, -2). Without a target it is (0, 0).
            SpeedX = (m_smartTarget?.SmartTargetX ?? X) - X;
            SpeedY = (m_smartTarget?.SmartTargetY ?? Y) - Y;
        }
        else
        {
            if (m_smartTarget is { } target)
            {
                // Emptied before the hit, so the reserved target is damaged only once.
                m_smartTarget = null;
                gameLogic.ApplyDamage(target.SmartTargetX, target.SmartTargetY, target.SmartTargetZ, this);
            }

            Dispose(DisposeReasons.Damage);
        }
    }

    public virtual bool Jump(int targetX, int targetY, int z, IGameLogic gameLogic) =>
        StartFlying(SpeedX, SpeedY, z, MoveReasons.HeroJumping);

    public virtual void JumpLanded() => m_hasLanded = true;

    private void Hit(IGameLogic gameLogic, int x, int y, int z)
    {
        gameLogic.ChangeTile(x, y, z, this, GridTile.Type.Grass);
        gameLogic.ApplyDamage(x, y, z, this);
    }

    private void HitNeighbour(IGameLogic gameLogic, int dx, int dy)
    {
        int x = m_jumpStart.x + dx;
        int y = m_jumpStart.y + dy;
        // An empty neighbour cell is skipped altogether, so it gets no grass either; the start
        // cell has no such test.
        if (gameLogic.Grid.GetTileObject(x, y, 0) is not null)
        {
            Hit(gameLogic, x, y, 0);
        }
    }

    /// <summary>Chooses and reserves what the bird will land on: itself where there is nothing else.</summary>
    private void TryHitObject(IGameLogic gameLogic)
    {
        m_isJumping = true;
        m_smartTarget = new SmartTargetSearch(gameLogic, this).GetSmartTarget() ?? new SmartTarget { smartTargetTileObject = this };
        m_smartTarget.TargetSmartTarget(gameLogic);
    }

    private void PrepareJump(IGameLogic gameLogic)
    {
        // A bird that already spreads grass keeps doing so, wherever it starts.
        IsHeroSpreadingGrass |= IsGrassOrMarked(gameLogic, X, Y);
        m_jumpStart = new IntVec3(X, Y, 0);
    }
}
