/*
 * Applies the single changes that moves, heroes and matches make to the board: damage to a piece
 * or its cell, spreading grass, removing a match and swapping two pieces. Damage goes to a piece
 * first and reaches the cell only under certain conditions. RemoveMatch first lets all pieces
 * react, then takes the disposed ones off the grid, and only on an initialized board goes on to
 * rewards, the Matched event and the neighbours. A swap is validated before the grid carries it
 * out.
 */
namespace Plumora.Board;

public abstract partial class GameLogic
{
    /// <summary>Hits the piece on that layer of a cell, and the cell itself where the piece doesn't shield it.</summary>
    public virtual void ApplyDamage(int x, int y, int z, TileObject? damager)
    {
        var target = m_grid.GetTileObject(x, y, z);
        // A damager that stands on the hit layer doesn't hit itself. The blow goes to the first
        // resting piece above it or, if there is none, to the cell.
        if (target != null && target == damager)
        {
            target = GetRestingTileObject(x, y, z + 1);
        }

        if (target == null)
        {
            ApplyTileDamage(x, y, z, damager);
            return;
        }

        // Read before the hit, since the hit may change the piece's state. A matchable piece that
        // was in ice and survives keeps the damage from the cell.
        bool isMatchableInIce = target is { IsMatchable: true, IsInIce: true };
        target.ApplyDamage(damager, this, TileObject.DisposeReasons.Unknown);
        if (target.IsDisposed)
        {
            m_grid.DisposeTileObject(target, TileObject.DisposeReasons.Damage);
        }
        else if (!isMatchableInIce)
        {
            ApplyTileDamage(x, y, z, damager);
        }
    }

    /// <summary>Marks a cell for grass when the changer carries grass and the pieces there let it grow.</summary>
    public virtual void ChangeTile(int x, int y, int z, TileObject? changer, GridTile.Type newTileType)
    {
        // Each failed condition leaves the cell as it is: another tile type, no changer, no cell
        // at that place, or a changer that is neither a grass-spreading hero nor a grass roll.
        if (newTileType != GridTile.Type.Grass
            || changer == null
            || m_grid.GetTileInternal(x, y) is not { } tile
            || !(changer is { IsHero: true, IsHeroSpreadingGrass: true } || TileObject.IsGrassRoll(changer.TileObjectType)))
        {
            return;
        }

        // One piece that doesn't let grass grow is enough to stop it, on whichever layer it lies.
        // A cell without pieces passes, as the loop has nothing to check.
        for (int layer = 0; layer < tile.TileObjectCount; layer++)
        {
            if (!GridTile.IsSpreadUnder(tile.GetTileObject(layer)))
            {
                return;
            }
        }

        tile.ApplySpreadingGrass(changer);
    }

    /// <summary>Removes a match from the board, rewards it and lets its neighbours feel it.</summary>
    public bool RemoveMatch(Match match)
    {
        m_levelWinCondition?.BeforeMatchRemoved(match);
        // Cleared first, so that the neighbours collected at the end come from this match and not
        // from earlier removals.
        m_grid.ResetDisposedTileObjects();
        bool isAccepted = true;
        for (int i = 0; i < match.ObjectCount; i++)
        {
            // The &= doesn't short-circuit: every piece gets its ApplyMatch call even after one
            // has refused.
            isAccepted &= match.GetObject(i)!.ApplyMatch(this, match);
        }

        // Comes before the acceptance check, so a refused match spreads grass too, and before the
        // pieces are taken off the grid, while their positions still hold.
        SpreadGrassOnMatch(match);
        if (!isAccepted)
        {
            return true;
        }

        for (int i = 0; i < match.ObjectCount; i++)
        {
            var tileObject = match.GetObject(i)!;
            if (tileObject.IsDisposed)
            {
                m_grid.DisposeMatchedTopTileObject(tileObject, this);
            }
        }

        // While the level is being built, matches only clear pieces: no handler runs, no Matched
        // event is raised and no neighbour is damaged.
        if (!m_isInitialized)
        {
            return true;
        }

        if (m_matchHandlers.TryGetValue(match.MatchType, out var handler))
        {
            handler.HandleMatch(match.X, match.Y, match.MatchType, this);
        }

        GameEvents.Handler.Matched(match);
        var neighbours = m_grid.GetDisposedTileObjectsNeigbours();
        for (int i = 0; i < neighbours.Count; i++)
        {
            neighbours[i].ApplyCollateralDamage(this, match);
        }

        return true;
    }

    public bool ValidateObjectSwitch(int sourceX, int sourceY, int targetX, int targetY, bool allowEmptyTarget)
    {
        var source = m_grid.GetTopTileObject(sourceX, sourceY);
        if (source is not { IsSingleTile: true })
        {
            return false;
        }

        var target = m_grid.GetTopTileObject(targetX, targetY);
        if (target == null)
        {
            // An empty target is accepted only if the piece would lie at the height it has now: a
            // source with Z 1 needs a static height of 1 there.
            return allowEmptyTarget
                && m_grid.GetIsInteractive(targetX, targetY)
                && m_grid.GetStaticHeight(targetX, targetY) == source.Z;
        }

        return target.IsSingleTile && source.Z == target.Z
            && source.CanMove && target.CanMove
            && !source.IsInIce && !target.IsInIce;
    }

    public virtual bool SwitchTileObjects(int sourceX, int sourceY, int targetX, int targetY, bool allowEmptyTarget, bool smoothSwitch, TileObject.MoveReasons moveReason)
    {
        if (!ValidateObjectSwitch(sourceX, sourceY, targetX, targetY, allowEmptyTarget))
        {
            return false;
        }

        // The index of the top piece: three pieces give layer 2. The validation above has found a
        // source piece, so the cell isn't empty.
        int layer = m_grid.GetTileObjectCount(sourceX, sourceY) - 1;
        return m_grid.SwitchTileObjects(sourceX, sourceY, targetX, targetY, layer, allowEmptyTarget, smoothSwitch, moveReason);
    }

    private void ApplyTileDamage(int x, int y, int z, TileObject? damager)
    {
        // Only a hero's hit on the bottom layer reaches the cell. The same hero hitting layer 1
        // leaves it alone.
        if (z == 0 && damager is { IsHero: true })
        {
            m_grid.ApplyTileDamage(x, y, damager);
        }
    }

    private TileObject? GetRestingTileObject(int x, int y, int fromZ)
    {
        for (int z = fromZ; z < m_grid.GetTileObjectCount(x, y); z++)
        {
            if (m_grid.GetTileObject(x, y, z) is { IsResting: true } tileObject)
            {
                return tileObject;
            }
        }

        return null;
    }

    private void SpreadGrassOnMatch(Match match)
    {
        if (!match.HasGrassTile)
        {
            return;
        }

        for (int i = 0; i < match.ObjectCount; i++)
        {
            var tileObject = match.GetObject(i)!;
            m_grid.GetTileInternal(tileObject.TileX, tileObject.TileY)?.ApplySpreadingGrass(tileObject);
        }
    }
}
