/*
 * Uses m_health as a state rather than a count of hits. Damage and matches step it down through
 * LoseLayer, and UpdatePostCascade disposes a free fish as rescued once it is in water or at the
 * bottom of its column.
 */
namespace Plumora.Board;

/// <summary>A fish to be rescued; its health is its state: chained basket, basket or free.</summary>
public class FishTileObject : BreakableTileObject
{
    public const int Free = -1;
    public const int InBasket = 1;
    public const int Chained = 2;

    public FishTileObject(int x, int y, Type type, int health)
        : base(x, y, type, health) { }

    public bool IsChained => m_health == Chained;

    public override bool IsFish => true;

    public override bool IsStatic => IsChained;

    public override bool BlocksMovingObjects => IsChained;

    public override bool CanCascade => !IsChained;

    public override bool CanMoveInternal => !IsChained;

    /// <summary>
    /// Asks whether only PassThrough tiles lie below the cell. From row 2, rows 1 and 0 must both
    /// be PassThrough; from row 0 there is nothing to check and the answer is true.
    /// </summary>
    public static bool IsInBottomTileOfTheGrid(IGameLogic gameLogic, int tileX, int tileY)
    {
        for (int y = tileY - 1; y >= 0; y--)
        {
            if (gameLogic.Grid.GetTileType(tileX, y) != GridTile.Type.PassThrough)
            {
                return false;
            }
        }

        return true;
    }

    public override void ApplyDamage(TileObject? damager, IGameLogic gameLogic, DisposeReasons reason)
    {
        if (TakesHits && (damager is null || CanHurt(damager)))
        {
            LoseLayer(damager);
        }
    }

    public override void ApplyCollateralDamage(IGameLogic gameLogic, Match match)
    {
        // A match cannot break the chain; that takes a hit through ApplyDamage.
        if (TakesHits && !IsChained)
        {
            LoseLayer(null);
        }
    }

    public override bool UpdatePostCascade(IGameLogic gameLogic)
    {
        if (m_health != Free || IsLuggage || Z != 0 || !IsInSafeWater(gameLogic))
        {
            return false;
        }

        Dispose(DisposeReasons.FishRescued);
        return true;
    }

    private bool IsInSafeWater(IGameLogic gameLogic)
    {
        var grid = gameLogic.Grid;
        // A portal start does not count as the bottom of a column, but water on it still rescues
        // the fish.
        return grid.GetIsWaterOrWaterVortex(TileX, TileY)
            || (!grid.IsPortalStart(TileX, TileY) && IsInBottomTileOfTheGrid(gameLogic, TileX, TileY));
    }

    private void LoseLayer(TileObject? damager)
    {
        // Raised before the state changes, so a handler that reads the fish here sees the old one.
        GameEvents.Handler.Damaged(this, damager, 1);
        // Chained (2) becomes InBasket (1), and that becomes Free (-1), so a chained fish needs
        // two hits.
        m_health = IsChained ? InBasket : Free;
    }
}
