/*
 * Gives pieces, groups and bosses their actions within a turn. The methods walk the list from
 * GetCurrentTileObjects, and the state machine in Update calls them in the order objects, groups,
 * bosses, boss turn end and turn end, with the board settling in between. The three acting passes
 * finish by advancing the object update counter; the two turn-end passes don't.
 */
namespace Plumora.Board;

/// <summary>What pieces, groups and bosses do when it is their turn.</summary>
public abstract partial class GameLogic
{
    private void UpdateTurnObjects()
    {
        foreach (TileObject tileObject in GetCurrentTileObjects())
        {
            // Tested right before the call, because a piece acting earlier in this loop may have
            // disposed of this one.
            if (!tileObject.IsDisposed)
            {
                tileObject.UpdateTurn(this);
            }
        }

        IncrementObjectUpdateCounter();
    }

    private void UpdateTurnObjectGroups()
    {
        FillTileObjectGroups();
        foreach (TileObjectGroupLogic group in m_tileObjectGroupLogics.Values)
        {
            group.UpdateTurn(this);
            // Empties the group for the next turn; otherwise FillTileObjectGroups would add to the
            // pieces already collected.
            group.Reset();
        }

        IncrementObjectUpdateCounter();
    }

    private void BossUpdateTurnObjects()
    {
        foreach (TileObject tileObject in GetCurrentTileObjects())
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
        foreach (TileObject tileObject in GetCurrentTileObjects())
        {
            if (tileObject.IsBoss)
            {
                tileObject.BossUpdateTurnEnded(this);
            }
        }
    }

    private void UpdateTurnEnded()
    {
        foreach (TileObject tileObject in GetCurrentTileObjects())
        {
            if (!tileObject.IsDisposed)
            {
                tileObject.UpdateTurnEnded(this);
            }
        }
    }

    private void FillTileObjectGroups()
    {
        foreach (TileObject tileObject in GetCurrentTileObjects())
        {
            if (!tileObject.IsDisposed && m_tileObjectGroupLogics.TryGetValue(tileObject.TileObjectType, out TileObjectGroupLogic? group))
            {
                group.AddTileObject(tileObject);
            }
        }
    }
}
