/*
 * Keeps pieces, cells and the live list in step as pieces come, leave, fly and die. A live piece
 * taken off the board waits in m_nullTile; AddTileObject fetches it from there and
 * RemoveTileObject puts it there. Disposal has two stages: DisposeTileObject takes the piece off
 * the live list and records it for the neighbour search, and UpdateStacks later clears it from the
 * cells. The records pile up until ResetDisposedTileObjects is called.
 */
namespace Plumora.Board;

public partial class GameGrid
{
    private readonly List<TileObject> m_disposedTileObjects = [];

    // How many pieces had gone when the stacks were last tidied.
    private int m_disposedCountWhenTidy = -1;

    /// <summary>
    /// The number of pieces in the cell serves as the layer, which puts the newcomer on top: with
    /// two there, z is 2.
    /// </summary>
    public bool AddTileObject(int x, int y, TileObject tileObject) => AddTileObject(x, y, GetTileObjectCount(x, y), tileObject);

    /// <summary>Puts a new or a parked piece on the board. A refused one stays where it was.</summary>
    public bool AddTileObject(int x, int y, int z, TileObject tileObject)
    {
        bool wasParked = tileObject.IsInLiveList;
        // A live piece has to come out of m_nullTile before it can enter a cell. One that isn't
        // parked there is refused, so it can't end up in two places.
        if (wasParked && !m_nullTile.RemoveTileObject(tileObject))
        {
            return false;
        }

        if (!AddToTiles(x, y, z, tileObject))
        {
            if (wasParked)
            {
                // Parked again, or the live piece would belong to no cell at all.
                m_nullTile.AddTileObject(tileObject, true);
            }

            return false;
        }

        if (!wasParked)
        {
            tileObject.IsInLiveList = true;
            m_tileObjects.Add(tileObject);
            // This can set the flag but not clear it, so it stays set when the last gem goes.
            HasGems |= TileObject.IsColoredLava(tileObject.TileObjectType) || TileObject.IsGemblockMarble(tileObject.TileObjectType);
        }

        return true;
    }

    /// <summary>Takes a piece off its cell. It stays live, parked beside the board.</summary>
    public TileObject? RemoveTileObject(TileObject? tileObject)
    {
        if (tileObject == null || !IsInGrid(tileObject.TileX, tileObject.TileY))
        {
            return null;
        }

        int x = tileObject.TileX;
        int y = tileObject.TileY;
        if (tileObject.IsSingleTile)
        {
            if (!m_activeGrid[x + y * m_width].RemoveTileObject(tileObject))
            {
                // The piece names this cell as its own, so a refusal means that the two disagree.
                throw new InvalidOperationException("Removing from invalid tile");
            }
        }
        else
        {
            for (int row = y; row < y + tileObject.Height; row++)
            {
                for (int column = x; column < x + tileObject.Width; column++)
                {
                    if (GetTileInternal(column, row)?.RemoveTileObject(tileObject) != true)
                    {
                        throw new InvalidOperationException($"Removing from invalid tile ({column},{row})");
                    }
                }
            }
        }

        m_nullTile.AddTileObject(tileObject, true);
        return tileObject;
    }

    public TileObject? RemoveTileObject(int x, int y, int z) => RemoveTileObject(GetTileObject(x, y, z));

    public TileObject? RemoveTopTileObject(int x, int y) => RemoveTileObject(GetTopTileObject(x, y));

    /// <summary>Ends a piece's life. Its cell lets it go when the stacks are next tidied.</summary>
    public void DisposeTileObject(TileObject tileObject, TileObject.DisposeReasons disposeReason)
    {
        // Runs even for a piece that has already left the live list; the check below keeps such a
        // piece from being recorded twice.
        tileObject.Dispose(disposeReason);
        if (tileObject.IsInLiveList)
        {
            tileObject.IsInLiveList = false;
            m_tileObjects.Remove(tileObject);
            m_disposedTileObjects.Add(tileObject);
        }
    }

    /// <summary>Takes a matched piece off the board at once; what lay below it feels the loss.</summary>
    public bool DisposeMatchedTopTileObject(TileObject tileObject, IGameLogic gameLogic)
    {
        int x = tileObject.TileX;
        int y = tileObject.TileY;
        if (!IsInGrid(x, y))
        {
            return false;
        }

        DisposeTileObject(tileObject, TileObject.DisposeReasons.Damage);
        // Done here rather than left to UpdateStacks, so that the next line finds the piece below.
        // The disposed one stays in m_nullTile until UpdateStacks tidies that too.
        RemoveTileObject(tileObject);
        GetTopTileObject(x, y)?.ApplyOverheadDamage(gameLogic);
        return true;
    }

    /// <summary>Takes every disposed piece out of the stacks and the live list.</summary>
    public void UpdateStacks()
    {
        // An unchanged counter means that nothing was disposed since the last sweep. On a board
        // with water the sweep runs every time.
        if (GameEvents.DisposedCount == m_disposedCountWhenTidy && !Survey.HasWater)
        {
            return;
        }

        m_disposedCountWhenTidy = GameEvents.DisposedCount;
        foreach (var tile in m_activeGrid)
        {
            tile.UpdateStack();
        }

        m_nullTile.UpdateStack();
        // Runs backwards because DisposeTileObject removes the entry at i, which would make a
        // forward loop skip the next one. It picks up pieces that were disposed but are still in
        // the live list.
        for (int i = m_tileObjects.Count - 1; i >= 0; i--)
        {
            if (m_tileObjects[i].IsDisposed)
            {
                DisposeTileObject(m_tileObjects[i], TileObject.DisposeReasons.Damage);
            }
        }
    }

    public void ResetDisposedTileObjects() => m_disposedTileObjects.Clear();

    /// <summary>Moves a flying piece into the cell that it has reached; false when that cell refuses it.</summary>
    public bool UpdateMovingTileObjectGridPosition(TileObject tileObject)
    {
        var registered = GetTileInternal(tileObject.TileX, tileObject.TileY);
        var reached = GetTileInternal(tileObject.X, tileObject.Y);
        // Also holds when both are null, so a piece outside the board that is registered with no
        // cell is left alone.
        if (reached == registered)
        {
            return true;
        }

        if (registered == null)
        {
            return false;
        }

        int previousZ = tileObject.Z;
        RemoveTileObject(tileObject);
        // The piece is parked by now. If it has left the board or would stick out of it, it stays
        // parked, and that counts as success.
        if (reached == null || !IsValidTargetForInserting(tileObject.X, tileObject.Y, tileObject.MovementZ, tileObject))
        {
            return true;
        }

        if (AddTileObject(tileObject.X, tileObject.Y, tileObject.MovementZ, tileObject))
        {
            return true;
        }

        // The reached cell refused, so the piece goes back to the cell it left, on the layer saved
        // before the removal.
        AddTileObject(tileObject.PreviousTileX, tileObject.PreviousTileY, previousZ, tileObject);
        return false;
    }

    private bool AddToTiles(int x, int y, int z, TileObject tileObject)
    {
        if (tileObject.IsSingleTile)
        {
            return GetTileInternal(x, y)?.AddTileObject(tileObject, z, AllowMultiTileObjectOnStreams) ?? false;
        }

        for (int row = y; row < y + tileObject.Height; row++)
        {
            for (int column = x; column < x + tileObject.Width; column++)
            {
                bool isStreamAllowed = AllowMultiTileObjectOnStreams || !HasTileMovement(column, row);
                if (!isStreamAllowed || GetTileInternal(column, row)?.AddTileObject(tileObject, z, AllowMultiTileObjectOnStreams) != true)
                {
                    // The refusing cell and those after it don't hold the piece, so just the
                    // earlier ones are undone.
                    RemoveFromTilesBefore(x, y, column, row, tileObject);
                    return false;
                }
            }
        }

        return true;
    }

    /// <summary>
    /// Repeats the order of AddToTiles up to the failed cell: for a 2 by 2 piece at (4, 4) that
    /// failed at (5, 5), it clears (4, 4), (5, 4) and (4, 5).
    /// </summary>
    private void RemoveFromTilesBefore(int x, int y, int endColumn, int endRow, TileObject tileObject)
    {
        for (int row = y; row <= endRow; row++)
        {
            for (int column = x; column < x + tileObject.Width && (row < endRow || column < endColumn); column++)
            {
                GetTileInternal(column, row)!.RemoveTileObject(tileObject);
            }
        }
    }
}
