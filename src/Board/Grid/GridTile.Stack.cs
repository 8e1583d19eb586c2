/*
 * Holds the pieces that lie in one cell: a stack whose index is each piece's layer, and at most
 * one piece under ground at layer -1. A piece enters through IsAdmitted and TryInsert and then
 * takes the cell's coordinates; on removal it forgets them, the rest are renumbered and the cell
 * itself may take damage. Negative TileX and TileY mark a piece that lies nowhere, so a
 * single-cell piece must leave its old cell before it can enter another. Whatever changes the
 * stack must call OnStackChanged, or the remembered top piece and the survey go stale.
 */
namespace Plumora.Board;

public partial class GridTile
{
    // The index of a piece is its layer. Made when the first piece arrives.
    private List<TileObject>? m_tileObjects;
    private TileObject? m_tileObjectUnderGround;
    /// <summary>
    /// Kept by OnStackChanged. With an empty stack it is the piece under ground, so it can be set
    /// while TileObjectCount is 0.
    /// </summary>
    private TileObject? m_topTileObject;

    /// <summary>
    /// Stays true after the last piece is removed, since the empty list is kept; only detaching
    /// drops it.
    /// </summary>
    public bool HasTileObjectStack => m_tileObjects != null;
    public int TileObjectCount => m_tileObjects == null ? 0 : m_tileObjects.Count;
    /// <summary>
    /// The bottom layer is enough: on the board a piece of several cells is admitted at layer 0
    /// only, and TryInsert lifts newcomers over it.
    /// </summary>
    public bool HasMultiTileObject => m_tileObjects is { Count: > 0 } stack && !stack[0].IsSingleTile;

    /// <summary>The layer on which movable pieces rest: just above the highest piece that stays where it is.</summary>
    public int StaticHeight
    {
        get
        {
            // Searches from the top, so loose pieces beneath a fixed one don't count: loose,
            // static, loose gives 2.
            for (int i = TileObjectCount - 1; i >= 0; i--)
            {
                var tileObject = m_tileObjects![i];
                if (tileObject.IsStatic || (tileObject.IsMatchable && !tileObject.CanMove))
                {
                    return i + 1;
                }
            }

            return 0;
        }
    }

    public TileObject? GetTileObject(int z)
    {
        if (z < 0)
        {
            return m_tileObjectUnderGround;
        }

        return m_tileObjects is { } stack && z < stack.Count ? stack[z] : null;
    }

    public TileObject? GetTopTileObject() => m_topTileObject;

    public TileObject? GetBottomTileObject() => GetTileObject(0);

    /// <summary>
    /// Looks at the stack only; a piece under ground is not found.
    /// </summary>
    public bool ContainsTileObjectOfType(TileObject.Type type)
    {
        for (int i = 0; i < TileObjectCount; i++)
        {
            if (m_tileObjects![i].TileObjectType == type)
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>A bit for each colour that lies here on any layer and could be part of a match. Far kinds may share one.</summary>
    internal uint GetColours()
    {
        uint colours = GetColour(m_tileObjectUnderGround);
        for (int i = 0; i < TileObjectCount; i++)
        {
            colours |= GetColour(m_tileObjects![i]);
        }

        return colours;
    }

    public bool CanMoveThrough(int z) => z < 0 || z >= TileObjectCount || !m_tileObjects![z].BlocksMovingObjects;

    public bool HasMovingTileObject(int maxZ)
    {
        // A maxZ below 0 leaves nothing to look at and gives false.
        for (int i = Math.Min(maxZ, TileObjectCount - 1); i >= 0; i--)
        {
            if (!m_tileObjects![i].IsResting)
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>
    /// On the board, a piece of several cells gets in this way only when the stack is empty, as it
    /// needs layer 0.
    /// </summary>
    public bool AddTileObject(TileObject? tileObject, bool allowMultiTileObjectMovement) =>
        AddTileObject(tileObject, TileObjectCount, allowMultiTileObjectMovement);

    /// <summary>Puts a piece into the stack. A layer above the top means the top; some occupants refuse or shift it.</summary>
    public bool AddTileObject(TileObject? tileObject, int z, bool allowMultiTileObjectMovement)
    {
        if (tileObject == null || !IsAdmitted(tileObject, z, allowMultiTileObjectMovement) || !TryInsert(tileObject, z))
        {
            return false;
        }

        // A piece of several cells enters one cell after another; the first gives it its
        // coordinates and the later ones leave them alone.
        if (tileObject.TileX < 0 && tileObject.TileY < 0)
        {
            tileObject.TileX = X;
            tileObject.TileY = Y;
        }

        // Parked pieces only wait beside each other; a deflector among them turns nobody.
        if (tileObject.Z > 0 && X >= 0)
        {
            m_tileObjects![tileObject.Z - 1].UpdateObjectAddedOnTop(tileObject);
        }

        return true;
    }

    public bool RemoveTileObject(int z) => RemoveTileObject(GetTileObject(z));

    public bool RemoveTopTileObject() => RemoveTileObject(GetTopTileObject());

    public bool RemoveTileObject(TileObject? tileObject)
    {
        if (tileObject == null)
        {
            return false;
        }

        int z = m_tileObjects?.IndexOf(tileObject) ?? -1;
        if (z >= 0)
        {
            m_tileObjects!.RemoveAt(z);
        }
        else if (tileObject == m_tileObjectUnderGround)
        {
            m_tileObjectUnderGround = null;
        }
        else
        {
            return false;
        }

        // The top and the survey are renewed first, so that listeners told of new layers and the
        // damage below meet the changed stack.
        OnStackChanged();
        ForgetTile(tileObject);
        RenumberStack();
        // Here z is still the old layer. After a removal from layer 2, the cell is damaged only if
        // a piece on layer 1 or 0 is moving; after one from under ground, only if the stack is
        // empty.
        if (DamagesTileWhenRemoved(tileObject) && (TileObjectCount == 0 || HasMovingTileObject(z - 1)))
        {
            ApplyDamage(tileObject);
        }

        return true;
    }

    /// <summary>Takes disposed pieces out, and sinks what can't float.</summary>
    public void UpdateStack()
    {
        // Runs downwards, since a removal shifts the pieces above it. Only the bottom piece sinks;
        // the one that takes its place is tested by a later call.
        for (int i = TileObjectCount - 1; i >= 0; i--)
        {
            var tileObject = m_tileObjects![i];
            if (i == 0 && IsWaterOrWaterVortex(TileType) && !tileObject.CanFloat)
            {
                tileObject.Dispose();
            }

            if (tileObject.IsDisposed)
            {
                RemoveTileObject(tileObject);
            }
        }

        if (m_tileObjectUnderGround is { IsDisposed: true })
        {
            RemoveTileObject(m_tileObjectUnderGround);
        }
    }

    /// <summary>Takes the whole stack off, to be attached elsewhere. The pieces may keep the cell as theirs.</summary>
    internal List<TileObject>? DetachTileObjects(bool forgetTile)
    {
        var stack = m_tileObjects;
        // The list now belongs to the caller. The piece under ground stays and becomes the top.
        m_tileObjects = null;
        OnStackChanged();
        if (forgetTile && stack != null)
        {
            foreach (var tileObject in stack)
            {
                ForgetTile(tileObject);
            }
        }

        return stack;
    }

    /// <summary>Takes a detached stack. Where one stands already, the arriving pieces drown.</summary>
    internal void AttachTileObjects(List<TileObject>? stack)
    {
        if (stack == null)
        {
            return;
        }

        if (TileObjectCount > 0)
        {
            foreach (var tileObject in stack)
            {
                tileObject.Dispose(TileObject.DisposeReasons.DestroyedByWater);
            }

            return;
        }

        // The list itself is taken over, not copied, so the caller must not go on changing it.
        m_tileObjects = stack;
        OnStackChanged();
        foreach (var tileObject in stack)
        {
            // Pieces detached without forgetting their cell keep their old coordinates here.
            if (tileObject.TileX < 0 && tileObject.TileY < 0)
            {
                tileObject.TileX = X;
                tileObject.TileY = Y;
            }
        }
    }

    private bool IsAdmitted(TileObject tileObject, int z, bool allowMultiTileObjectMovement)
    {
        // Birds cross holes, but nothing comes to rest there.
        if (TileType == Type.Inactive && (!tileObject.IsHero || tileObject.IsResting))
        {
            return false;
        }

        // Without this check a piece of several cells, which may already have coordinates, could
        // enter the same cell twice.
        bool isHere = tileObject == m_tileObjectUnderGround || m_tileObjects?.Contains(tileObject) == true;
        if (tileObject.IsSingleTile)
        {
            return !isHere && tileObject.TileX < 0 && tileObject.TileY < 0;
        }

        bool isOnBoard = X >= 0 && Y >= 0;
        return !isHere && (!isOnBoard || (z == 0 && (!HasMovement || allowMultiTileObjectMovement)));
    }

    private bool TryInsert(TileObject tileObject, int z)
    {
        var stack = m_tileObjects ??= new List<TileObject>(2);
        if (z < 0)
        {
            if (m_tileObjectUnderGround != null)
            {
                return false;
            }

            m_tileObjectUnderGround = tileObject;
            OnStackChanged();
            tileObject.Z = -1;
            return true;
        }

        if (z < stack.Count)
        {
            var occupant = stack[z];
            if (occupant.BlocksMovingObjects || occupant.BlocksMovingObject(tileObject))
            {
                return false;
            }

            // A newcomer normally pushes the occupant up. Above a deflector, or a piece of several
            // cells at the bottom, it goes on top instead: inserted at 0 it lands on layer 1.
            z += occupant.IsDeflector || (z == 0 && !occupant.IsSingleTile) ? 1 : 0;
        }

        // Leaves no gaps: layer 5 in a stack of two becomes 2.
        z = Math.Min(z, stack.Count);
        stack.Insert(z, tileObject);
        OnStackChanged();
        // Layers below z haven't moved. Unlike RenumberStack, this tells no listener.
        for (int i = z; i < stack.Count; i++)
        {
            stack[i].Z = i;
        }

        return true;
    }

    /// <summary>
    /// The shift counts modulo 32, so kinds 1 and 33 share a bit. A set bit means that a colour may
    /// be here, not that it is.
    /// </summary>
    private static uint GetColour(TileObject? tileObject) =>
        tileObject is { IsMatchable: true } ? 1u << (int)tileObject.MatchableType : 0;

    private void OnStackChanged()
    {
        m_topTileObject = m_tileObjects is [.., TileObject top] ? top : m_tileObjectUnderGround;
        // Only cells of the active board are given a survey; for the others this does nothing.
        Survey?.Update(this);
    }

    private void ForgetTile(TileObject tileObject)
    {
        // A piece of several cells may be taken from a cell other than the one it names; its
        // previous position then stays as it was.
        if (X >= 0 && Y >= 0 && tileObject.TileX == X && tileObject.TileY == Y)
        {
            tileObject.PreviousTileX = X;
            tileObject.PreviousTileY = Y;
        }

        tileObject.TileX = -1;
        tileObject.TileY = -1;
    }

    private void RenumberStack()
    {
        for (int i = TileObjectCount - 1; i >= 0; i--)
        {
            var tileObject = m_tileObjects![i];
            if (tileObject.Z == i)
            {
                continue;
            }

            tileObject.Z = i;
            if (X >= 0 && Y >= 0 && ShowsNewLayer(tileObject))
            {
                GameEvents.Handler.TileObjectChanged(tileObject, null, TileObject.ChangeType.ZChanged);
            }
        }
    }

    private bool ShowsNewLayer(TileObject tileObject)
    {
        // A hero made from a powerup that still stands where it was placed, or one already
        // launched, changes layer without notice.
        if (tileObject is HeroTileObject hero)
        {
            bool standsWherePlaced = hero.CreatedFromPowerup && hero.TileX == hero.InitialX && hero.TileY == hero.InitialY;
            return !standsWherePlaced && !hero.IsLaunched;
        }

        return !m_tileObjects![0].IsHero;
    }

    private static bool DamagesTileWhenRemoved(TileObject tileObject)
    {
        // A piece that merely moves away isn't disposed and leaves the cell unharmed.
        if (!tileObject.IsDisposed)
        {
            return false;
        }

        if (tileObject.IsMatchable)
        {
            return tileObject.DisposeReason is not (TileObject.DisposeReasons.DestroyedByVacuumPig or TileObject.DisposeReasons.ColorRemover);
        }

        // Other pieces harm the cell only when a hero destroyed them, and only if they are enemies
        // or movable blockers.
        return tileObject.DisposeReason == TileObject.DisposeReasons.Hero
            && (tileObject.IsEnemy || TileObject.IsMovableBlocker(tileObject.TileObjectType));
    }
}
