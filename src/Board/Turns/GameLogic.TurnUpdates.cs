/*
 * Gives pieces, groups and bosses their calls in the later states of a turn, one pass per state.
 * The passes over pieces walk a copy of the live list, held in one buffer that
 * GetCurrentTileObjects refills, so a nested call to it would overwrite the list being walked.
 */
namespace Plumora.Board;

/// <summary>What pieces, groups and bosses do when it is their turn.</summary>
public abstract partial class GameLogic
{
    private void UpdateTurnObjects()
    {
        foreach (var tileObject in GetCurrentTileObjects())
        {
            // Checked at the piece's own turn, because an earlier piece in the same pass may have
            // removed it.
            if (!tileObject.IsDisposed)
            {
                tileObject.UpdateTurn(this);
            }
        }

        IncrementObjectUpdateCounter();
    }

    private void UpdateTurnObjectGroups()
    {
        // Filling only adds. The Reset after each group's update gives up the collected pieces, so
        // that the next turn doesn't count them again.
        FillTileObjectGroups();
        foreach (var group in m_tileObjectGroupLogics.Values)
        {
            group.UpdateTurn(this);
            group.Reset();
        }

        IncrementObjectUpdateCounter();
    }

    private void BossUpdateTurnObjects()
    {
        foreach (var tileObject in GetCurrentTileObjects())
        {
            if (tileObject is { IsDisposed: false, IsBoss: true })
            {
                tileObject.BossUpdateTurn(this);
            }
        }

        IncrementObjectUpdateCounter();
    }

    private void BossUpdateTurnEnded()
    {
        foreach (var tileObject in GetCurrentTileObjects())
        {
            if (tileObject.IsBoss)
            {
                tileObject.BossUpdateTurnEnded(this);
            }
        }
    }

    private void UpdateTurnEnded()
    {
        foreach (var tileObject in GetCurrentTileObjects())
        {
            if (!tileObject.IsDisposed)
            {
                tileObject.UpdateTurnEnded(this);
            }
        }
    }

    private void FillTileObjectGroups()
    {
        foreach ((var type, var group) in m_tileObjectGroupLogics)
        {
            foreach (var tileObject in m_grid.LiveTileObjects)
            {
                if (tileObject.TileObjectType == type && !tileObject.IsDisposed)
                {
                    group.AddTileObject(tileObject);
                }
            }
        }
    }
}
