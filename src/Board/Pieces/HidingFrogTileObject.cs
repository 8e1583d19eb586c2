/*
 * Keeps a frog either on the grid or hidden off it, with m_isHidden telling which. Update and
 * ApplyCollateralDamage lead to Dive, which takes it off the grid; UpdateTurnEnded leads to
 * Surface, which collects the home cells, picks one and puts the frog back, or lets it die when
 * there is none. Subclasses decide what a home cell is, what may be eaten and when the frog is
 * carried.
 */
namespace Plumora.Board;

/// <summary>
/// Hides when it is displaced or when a match is made beside it, and comes up at the end of the turn in another cell
/// of its kind, eating the matchable there.
/// </summary>
public abstract class HidingFrogTileObject(int x, int y, TileObject.Type type) : EnemyTileObject(x, y, type)
{
    private bool m_isHidden;

    public override bool IsStunnable => false;

    protected abstract bool IsHome(GridTile.Type tileType);

    protected abstract bool IsEdible(TileObject tileObject);

    protected virtual bool IsCarried => false;

    public override void UpdateTurn(IGameLogic gameLogic)
    {
    }

    public override void Update(IGameLogic gameLogic, int timeOffset)
    {
        if (!IsCarried && (m_tileX != m_x || m_tileY != m_y || !IsHome(gameLogic.Grid.GetTileType(m_x, m_y))))
        {
            Dive(gameLogic);
        }

        base.Update(gameLogic, timeOffset);
    }

    public override bool UpdatePostCascade(IGameLogic gameLogic) => false;

    public override void ApplyCollateralDamage(IGameLogic gameLogic, Match match)
    {
        base.ApplyCollateralDamage(gameLogic, match);
        Dive(gameLogic);
    }

    public override void UpdateTurnEnded(IGameLogic gameLogic)
    {
        base.UpdateTurnEnded(gameLogic);
        if (m_isHidden)
        {
            Surface(gameLogic);
        }
    }

    private void Dive(IGameLogic gameLogic)
    {
        // A frog can be displaced and hit by a match in one turn; without this check it would be
        // removed and announced twice.
        if (m_isHidden || !gameLogic.IsInitialized)
        {
            return;
        }

        m_isHidden = true;
        gameLogic.Grid.RemoveTileObject(this);
        GameEvents.Handler.TileObjectChanged(this, null, ChangeType.EnemyHide);
    }

    private void Surface(IGameLogic gameLogic)
    {
        m_isHidden = false;
        FindTargets(gameLogic.Grid);
        if (m_attackTargets.Count == 0)
        {
            Die(gameLogic, null);
            return;
        }

        var grid = gameLogic.Grid;
        (int x, int y) = UnpackCell(PickCell(m_attackTargets, gameLogic));
        var eaten = grid.GetTopTileObject(x, y);
        // An edible piece that fails this test stays where it is and the frog goes on top of it,
        // yet the event still names it as eaten.
        if (eaten is { IsMatchable: true, IsInGoo: false, IsInIce: false })
        {
            grid.RemoveTopTileObject(x, y);
            grid.DisposeTileObject(eaten, DisposeReasons.Eaten);
        }

        grid.AddTileObject(x, y, this);
        // Update compares these with the tile position, so they have to name the cell the frog was
        // just added to.
        m_x = x;
        m_y = y;
        GameEvents.Handler.EnemyAttacked(this, eaten);
    }

    private void FindTargets(GameGrid grid)
    {
        m_attackTargets.Clear();
        foreach (var tile in grid.Tiles)
        {
            if (IsHome(tile.TileType) && (tile.GetTopTileObject() is not { } top || IsEdible(top)))
            {
                m_attackTargets.Add(PackCell(tile.X, tile.Y));
            }
        }
    }
}
