/*
 * Gives a boss its hit points and its attack schedule, and leaves the attacks themselves to
 * subclasses. Damage during a turn lowers currentHP and sets m_isDamaged. BossUpdateTurn then
 * advances the counter and TakeSkillTurn picks an attack or ActionOnNotAttack from the counter and
 * the current hit points. BossUpdateTurnEnded has to run after each turn, because it empties the
 * list that lets a damager count only once.
 */
namespace Plumora.Board;

/// <summary>
/// A large enemy that sits still and has hit points. It attacks on its own schedule, more often once it is angry, and
/// taunts the player on the other turns unless it was hit.
/// </summary>
public class BossTileObject : EnemyTileObject
{
    /// <summary>Who already took a hit point in this turn.</summary>
    protected readonly List<TileObject> listDamager = [];

    protected int currentHP;
    protected readonly int maxHP;
    protected readonly int redStateHP;
    /// <summary>
    /// Turns since the last attack, counting the current one; back to 0 when an attack starts.
    /// </summary>
    protected int m_skillTurnCounter;
    /// <summary>
    /// Stays true until the first red attack has returned, so only that call gets true.
    /// </summary>
    protected bool m_isFirstTimeEnterRedState = true;
    /// <summary>
    /// Whether ApplyDamage reached the boss since the last skill turn, even if no hit point was
    /// lost.
    /// </summary>
    protected bool m_isDamaged;

    public BossTileObject(int x, int y, Type type, int width, int height, int maxHP, int redStateHP)
        : base(x, y, type, width, height)
    {
        this.maxHP = maxHP;
        this.redStateHP = redStateHP;
        currentHP = maxHP;
    }

    public int CurrentHP => currentHP;
    public int MaxHP => maxHP;

    /// <summary>At or below these hit points the boss is angry.</summary>
    public int RedStateHP => redStateHP;

    public override bool IsBoss => true;
    public override bool CanCascade => false;
    public override bool CanMoveInternal => false;
    public override bool IsMovementAllowed => false;
    public virtual int GreenStateSkillTurnInterval => 1;
    public virtual int RedStateSkillTurnInterval => 1;

    /// <summary>
    /// Left empty so that the boss keeps its place when asked to move.
    /// </summary>
    public override void MakeMove(IGameLogic gameLogic)
    {
    }

    /// <summary>
    /// Left empty, so a match beside the boss costs it nothing; hit points go only through
    /// ApplyDamage.
    /// </summary>
    public override void ApplyCollateralDamage(IGameLogic gameLogic, Match match)
    {
    }

    public override void ApplyDamage(TileObject? damager, IGameLogic gameLogic, DisposeReasons reason)
    {
        if (currentHP < 1)
        {
            return;
        }

        // Set before the duplicate check, so a repeated hit by the same damager still counts as
        // damage for the taunt.
        m_isDamaged = true;
        // A hit without a damager can't be recognised as a repeat, so each one costs a hit point.
        if (damager is not null)
        {
            if (listDamager.Contains(damager))
            {
                return;
            }

            listDamager.Add(damager);
        }

        currentHP--;
        if (currentHP <= 0)
        {
            // The last point leads to Die instead of the damage event; later hits stop at the
            // check for currentHP below 1.
            Die(gameLogic, damager);
        }
        else
        {
            GameEvents.Handler.TileObjectChanged(this, null, ChangeType.BossDamaged);
        }
    }

    public override void BossUpdateTurn(IGameLogic gameLogic)
    {
        m_skillTurnCounter++;
        TakeSkillTurn(gameLogic);
    }

    public override void BossUpdateTurnEnded(IGameLogic gameLogic)
    {
        base.BossUpdateTurnEnded(gameLogic);
        listDamager.Clear();
    }

    public virtual void ActionOnNotAttack(IGameLogic gameLogic, bool isDamaged)
    {
    }

    public virtual void GreenStateAttack(IGameLogic gameLogic)
    {
    }

    public virtual void RedStateAttack(IGameLogic gameLogic, bool isFirstTimeEnterRedState)
    {
    }

    protected void TakeSkillTurn(IGameLogic gameLogic)
    {
        bool isRedState = currentHP <= redStateHP;
        // With an interval of 3, counts 1 and 2 go to ActionOnNotAttack and 3 attacks. The
        // interval follows the state right now: a boss that turns red at count 2 attacks at once
        // if its red interval is 2. The default interval of 1 attacks on every turn.
        if (m_skillTurnCounter < (isRedState ? RedStateSkillTurnInterval : GreenStateSkillTurnInterval))
        {
            ActionOnNotAttack(gameLogic, m_isDamaged);
        }
        else
        {
            m_skillTurnCounter = 0;
            if (isRedState)
            {
                RedStateAttack(gameLogic, m_isFirstTimeEnterRedState);
                m_isFirstTimeEnterRedState = false;
            }
            else
            {
                GreenStateAttack(gameLogic);
            }
        }

        // Cleared only after the branch above has read it, so the next turn sees just the damage
        // that comes from here on.
        m_isDamaged = false;
    }

    protected void TauntUnlessDamaged(bool isDamaged)
    {
        if (!isDamaged)
        {
            GameEvents.Handler.EnemyAttacked(this, null);
        }
    }

    /// <summary>Makes a piece at the bottom of a cell, or on top where the bottom takes none.</summary>
    protected static void Spawn(IGameLogic gameLogic, int x, int y, Type type)
    {
        var spawned = gameLogic.CreateTileObject(x, y, y, 0, type);
        spawned.Creator = Creators.SpawnedByBoss;
        // A negative TileX is taken as not yet placed. Only then is the piece added here, and
        // Created is raised only if the grid accepts it. The creator is set beforehand, so
        // handlers of that event can read it.
        if (spawned.TileX < 0 && gameLogic.Grid.AddTileObject(x, y, spawned))
        {
            GameEvents.Handler.Created(spawned);
        }
    }
}
