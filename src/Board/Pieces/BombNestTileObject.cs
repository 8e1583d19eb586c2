/*
 * Keeps a fixed piece whose health falls by one with each broken egg. A match breaks an egg of its
 * own colour, while direct damage breaks a random one, at most once per damager and turn. Both
 * paths end in the same check, which calls OnDestroyed once health is below 1. Explode then hits
 * tiles first and pieces second, and disposes the nest last.
 */
namespace Plumora.Board;

/// <summary>A nest with a row of coloured eggs. When the fifth one breaks, it blasts the whole board.</summary>
public class BombNestTileObject : ExplodingTileObject
{
    /// <summary>Who already broke an egg in this turn.</summary>
    private readonly List<TileObject> listDamager = [];

    public BombNestTileObject(int x, int y, Type type, int health, int width, int height)
        : base(x, y, type, health, width, height)
    {
    }

    /// <summary>The egg that broke last.</summary>
    public int EggBreakIndex { get; private set; }

    public override bool IsStatic => true;
    public override bool CanCascade => false;
    public override bool CanMoveInternal => false;

    public override void ApplyCollateralDamage(IGameLogic gameLogic, Match match)
    {
        // The first unbroken egg of the match's colour is taken; a match of a colour with no egg
        // left breaks nothing. The once-per-turn list isn't consulted here, so several matches in
        // one turn each count.
        int egg = EggsColors.FindIndex(egg => !egg.IsBreaked && egg.TileObjectType == match.TileObjectType);
        if (egg >= 0)
        {
            BreakEgg(egg, null);
        }

        IgniteWhenEmpty(gameLogic);
    }

    public override void ApplyDamage(TileObject? damager, IGameLogic gameLogic, DisposeReasons reason)
    {
        // Damage without a damager skips the once-per-turn check, so it breaks an egg on every
        // call.
        if (m_health < 1 || (damager is not null && !IsFirstHit(damager)))
        {
            return;
        }

        int egg = GetRandomEggsBreakable(gameLogic.Random);
        if (egg >= 0)
        {
            BreakEgg(egg, damager);
        }

        IgniteWhenEmpty(gameLogic);
    }

    public override void UpdateTurnEnded(IGameLogic gameLogic)
    {
        base.UpdateTurnEnded(gameLogic);
        // Without this, a damager that outlives the turn could never break a second egg.
        listDamager.Clear();
    }

    public override void Explode(IGameLogic gameLogic)
    {
        var grid = gameLogic.Grid;
        foreach (var tile in grid.Tiles)
        {
            // The tile under a matchable piece is spared in this pass; empty cells, cells with
            // other pieces and the nest's own cells are damaged.
            if (tile.GetTileObject(m_z) is not { } tileObject || (tileObject != this && !tileObject.IsMatchable))
            {
                tile.ApplyDamage(this);
            }
        }

        foreach (var tile in grid.Tiles)
        {
            HitPiece(gameLogic, tile.GetTileObject(m_z));
            // The layer just below the nest's own is hit as well, so what lies under a piece
            // doesn't escape.
            HitPiece(gameLogic, tile.GetTileObject(m_z - 1));
        }

        Dispose(GetDisposeReasonByDamager(this));
    }

    private bool IsFirstHit(TileObject damager)
    {
        if (listDamager.Contains(damager))
        {
            return false;
        }

        // The damager is recorded before CanHurt is asked, so one that can't hurt the nest is also
        // turned away on later tries this turn.
        listDamager.Add(damager);
        return CanHurt(damager);
    }

    private int GetRandomEggsBreakable(GameRandom random)
    {
        int unbroken = EggsColors.Count(static egg => !egg.IsBreaked);
        if (unbroken == 0)
        {
            return -1;
        }

        int choice = random.NextInt(unbroken);
        // The count drops only on unbroken eggs, because && skips the decrement for broken ones.
        // With egg 0 broken and choice 1, egg 1 lowers it to 0 and egg 2 is picked.
        return EggsColors.FindIndex(egg => !egg.IsBreaked && choice-- == 0);
    }

    private void BreakEgg(int index, TileObject? damager)
    {
        EggsColors[index].IsBreaked = true;
        EggBreakIndex = index;
        // Health and the egg flags have to change together, since the blast depends on health and
        // not on the eggs.
        m_health--;
        GameEvents.Handler.Damaged(this, damager, 1);
    }

    private void IgniteWhenEmpty(IGameLogic gameLogic)
    {
        if (m_health < 1)
        {
            OnDestroyed(gameLogic);
        }
    }

    private void HitPiece(IGameLogic gameLogic, TileObject? tileObject)
    {
        if (tileObject is { IsDisposed: false } && tileObject != this)
        {
            tileObject.ApplyDamage(this, gameLogic, DisposeReasons.Unknown);
        }
    }
}
