using Plumora.Board;

namespace Plumora.Game.BoardView;

/// <summary>What kind of board activity the first record calls for. All are false while there is none.</summary>
public sealed partial class GridView
{
    private GridViewEventInfo? Head => m_gridObjectEvents.Count > 0 ? m_gridObjectEvents[0] : null;

    private bool IsFirstEventLaunchHero => Head is { } head && head.m_eventType switch
    {
        GridObjectEventType.Moved =>
            head.m_tileObject!.MoveReason == TileObject.MoveReasons.HeroLaunching
            || head.m_moveReason == TileObject.MoveReasons.HeroJumping,
        GridObjectEventType.Created => head.m_tileObject is { IsHero: true, Creator: TileObject.Creators.HeroLaunching },
        GridObjectEventType.Disposed =>
            head.m_disposeReason is TileObject.DisposeReasons.Hero or TileObject.DisposeReasons.ChargingBooster,
        GridObjectEventType.TileObjectDamaged => head.m_changer is { IsHero: true },
        GridObjectEventType.TileObjectChanged =>
            head.m_changeType is TileObject.ChangeType.ZChanged or TileObject.ChangeType.BossDamaged
            || head is { m_changeType: TileObject.ChangeType.IceDamaged, m_changer.IsHero: true },
        GridObjectEventType.TileChanged =>
            TileObject.IsHeroType(head.m_changerType) || head.m_changerDisposeReason == TileObject.DisposeReasons.Hero,
        _ => false,
    };

    private bool IsFirstEventMatch => Head is { } head && head.m_eventType switch
    {
        GridObjectEventType.Disposed =>
            head.m_disposeReason is TileObject.DisposeReasons.Match or TileObject.DisposeReasons.FishRescued,
        GridObjectEventType.Created => head.m_tileObject is { IsHero: true } hero && hero.Creator != TileObject.Creators.Booster,
        GridObjectEventType.TileObjectChanged => head.m_changeType == TileObject.ChangeType.IceDamaged,
        _ => false,
    };

    private bool IsFirstEventCascading => IsFirstMove(TileObject.MoveReasons.Cascading);

    private bool IsFirstEventTileChanged => Head?.m_eventType == GridObjectEventType.TileChanged;

    private bool IsFirstEventWaterMove =>
        IsFirstMove(TileObject.MoveReasons.MovedByWater) || IsFirstMove(TileObject.MoveReasons.MovedByWaterVortex)
        || Head is { m_eventType: GridObjectEventType.Disposed, m_disposeReason: TileObject.DisposeReasons.DestroyedByWater };

    private bool IsFirstEventPortal => IsFirstMove(TileObject.MoveReasons.PortalMoved);

    private bool IsFirstEventEnemyMove
    {
        get
        {
            if (Head is not { } head)
                return false;
            bool isDisposed = head.m_eventType == GridObjectEventType.Disposed;
            bool isChanged = head.m_eventType == GridObjectEventType.TileObjectChanged;
            if (head.m_eventType == GridObjectEventType.EnemyAttacked
                || (isDisposed && head.m_disposeReason == TileObject.DisposeReasons.ExplodedByLava)
                || (isDisposed && head.m_tileObject is FrogTileObject or WaterFrogTileObject))
            {
                return true;
            }

            bool isPushed = IsFirstMove(TileObject.MoveReasons.MovedByEnemy);
            if (head.m_tileObject != null && TileObject.IsEnemyType(head.m_tileObject.TileObjectType))
                return isChanged || isPushed || IsFirstMove(TileObject.MoveReasons.SelfMoved);
            if (head.m_changer != null && TileObject.IsEnemyType(head.m_changer.TileObjectType))
                return isChanged || head.m_eventType == GridObjectEventType.TileObjectDamaged;
            return isPushed || (isChanged && head.m_changer is LavaLizardTileObject)
                || (isDisposed && head.m_disposeReason is TileObject.DisposeReasons.Eaten
                    or TileObject.DisposeReasons.ExplodedByLavaLizard or TileObject.DisposeReasons.CatchedByFishingLizard);
        }
    }

    private bool IsFirstEventHulvar =>
        Head is { m_eventType: GridObjectEventType.Created, m_tileObject.Creator: TileObject.Creators.Booster };

    private bool IsFirstEventHammer => Head?.m_eventType == GridObjectEventType.Hammer;

    private bool IsFirstEventMushroomExpansion =>
        Head is { m_eventType: GridObjectEventType.Created, m_tileObject.TileObjectType: TileObject.Type.StaticMushroom }
            or { m_eventType: GridObjectEventType.Disposed, m_tileObject.DisposeReason: TileObject.DisposeReasons.Mushroom };

    /// <summary>A piece that leaves without a match or a hero, such as one that the player dropped into a pit.</summary>
    private bool IsFirstEventDisposed => Head?.m_eventType == GridObjectEventType.Disposed;

    private bool IsFirstMove(TileObject.MoveReasons reason) =>
        Head is { m_eventType: GridObjectEventType.Moved } head && head.m_moveReason == reason;
}
