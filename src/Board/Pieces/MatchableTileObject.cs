/*
 * A piece that can be matched, and that may be in goo, in ice or dried. Damage from another piece,
 * from no piece and from a match all meet in the two-argument ApplyDamage, which disposes of the
 * piece unless goo holds it during setup. A dry piece also dies from a match beside it, until
 * water under it ends the dryness in UpdatePostCascade.
 */
namespace Plumora.Board;

public class MatchableTileObject : TileObject
{
    private int m_damagerLaunchCounter;
    private bool m_isDry;
    private Match? m_match;

    public MatchableTileObject(int x, int y, Type type)
        : base(x, y, type) { }

    public MatchableTileObject(int x, int y, Type type, int width, int height)
        : base(x, y, type, width, height) { }

    public MatchableTileObject(int x, int y, Type type, bool canMove, bool isInGoo, bool isInIce)
        : this(x, y, type, 1, 1, canMove, isInGoo, isInIce) { }

    public MatchableTileObject(int x, int y, Type type, int width, int height, bool canMove, bool isInGoo, bool isInIce)
        : base(x, y, type, width, height)
    {
        m_canMove = canMove;
        m_isInGoo = isInGoo;
        m_isInIce = isInIce;
        m_wasInIce = isInIce;
    }

    public int DamagerLaunchCounter => m_damagerLaunchCounter;

    public Match? Match => m_match;

    public override Type MatchableType => TileObjectType;

    public override bool IsMatchable => true;

    public override bool IsInGoo => m_isInGoo;

    public override bool IsInIce => m_isInIce;

    public override bool WasInIce => m_wasInIce;

    public override bool IsDry
    {
        get => m_isDry;
        set => m_isDry = value;
    }

    public override bool CanBeDestroyedByMovement => !IsInGoo;

    public override void ApplyDamage(TileObject? damager, IGameLogic gameLogic, DisposeReasons reason)
    {
        // Without a damager there is nothing to derive a reason from, so the given one is kept and
        // only Unknown becomes Damage.
        if (damager is null)
        {
            m_damagerLaunchCounter = 0;
            ApplyDamage(gameLogic, reason == DisposeReasons.Unknown ? DisposeReasons.Damage : reason);
            return;
        }

        if (!CanHurt(damager))
        {
            return;
        }

        // Stored before the damage, because the piece may be disposed of in the next call and the
        // counter must be readable by then. Damagers other than heroes reset it to 0.
        m_damagerLaunchCounter = damager is HeroTileObject hero ? hero.LaunchCounter : 0;
        ApplyDamage(gameLogic, GetDisposeReasonByDamager(damager));
    }

    /// <summary>
    /// The result is true even when goo kept the piece, so ApplyMatch can't be used to learn
    /// whether it was destroyed.
    /// </summary>
    public bool ApplyDamage(IGameLogic? gameLogic, DisposeReasons reason)
    {
        // Goo protects its piece while the level is still being built.
        if (gameLogic is null || gameLogic.IsInitialized || !IsInGoo)
        {
            Dispose(reason);
        }

        return true;
    }

    public override void ApplyCollateralDamage(IGameLogic gameLogic, Match match)
    {
        if (m_isDry)
        {
            Dispose(DisposeReasons.Damage);
        }
    }

    public override bool ApplyMatch(IGameLogic gameLogic, Match match)
    {
        // Set before the damage so that code running during disposal can already read which match
        // it was.
        m_match = match;
        return ApplyDamage(gameLogic, DisposeReasons.Match);
    }

    internal override bool HasStepAtRest => false;

    /// <summary>
    /// Only a dry piece has work after a cascade, namely looking for water under itself.
    /// </summary>
    internal override bool HasPostCascadeStep => m_isDry;

    public override bool UpdatePostCascade(IGameLogic gameLogic)
    {
        if (!m_isDry || !gameLogic.Grid.GetIsWaterOrWaterVortex(TileX, TileY))
        {
            return false;
        }

        m_isDry = false;
        GameEvents.Handler.TileObjectChanged(this, null, ChangeType.Undried);
        ResetRest();
        return true;
    }
}
