using Plumora.Board;
using Plumora.Game.Competitions;
using Plumora.Game.Framework;

namespace Plumora.Game.BoardView;

/// <summary>Writes down what the rules tell, in the order in which it will be shown.</summary>
public sealed partial class GridView
{
    public void Created(TileObject tileObject) => Record(new GridViewEventInfo(tileObject, GridObjectEventType.Created));

    public void Disposed(TileObject tileObject)
    {
        if (tileObject.DisposeReason == TileObject.DisposeReasons.LevelFactory)
        {
            int index = m_gridObjectEvents.FindIndex(recorded => recorded.m_tileObject == tileObject);
            if (index >= 0)
                m_gridObjectEvents.RemoveAt(index);
            return;
        }

        if (!IsLaunchedHero(tileObject))
            Record(new GridViewEventInfo(tileObject, GridObjectEventType.Disposed));
    }

    /// <summary>Steps that follow each other without a pause and for the same reason are one movement.</summary>
    public void Moved(int fromX, int fromY, TileObject tileObject)
    {
        if (m_isShuffled)
            return;
        var cell = new IntVec2(tileObject.X, tileObject.Y);
        if (GetLastEventInfo(tileObject) is { IsMoveEvent: true, m_path: { } path } last
            && last.m_timestamp + path.Count - 1 == (Logic?.ObjectUpdateCounter ?? 0)
            && (IsLaunchedHero(tileObject) || tileObject.MoveReason == last.m_moveReason))
        {
            last.ExtendPath(cell);
            return;
        }

        var moved = new GridViewEventInfo(tileObject, GridObjectEventType.Moved);
        moved.AddPath(new IntVec2(fromX, fromY), cell);
        Record(moved);
    }

    public void Damaged(TileObject tileObject, TileObject? damager, int damage) =>
        Record(new GridViewEventInfo(tileObject, damager, GridObjectEventType.TileObjectDamaged, tileObject.Health));

    public void TileObjectChanged(TileObject tileObject, TileObject? changer, TileObject.ChangeType changeType)
    {
        if (!IsLaunchedHero(tileObject))
            Record(new GridViewEventInfo(tileObject, changer, changeType, GridObjectEventType.TileObjectChanged));
    }

    public void EnemyAttacked(TileObject tileObject, TileObject? attackedTileObject) =>
        Record(new GridViewEventInfo(attackedTileObject, tileObject, GridObjectEventType.EnemyAttacked, tileObject.Health));

    public void TileCreated(IGridTile tile) => AddTileView(tile);

    public void TileSubTypeCreated(IGridTile tile) => CreateTileSubTypeView(tile);

    public void TileChanged(IGridTile tile, GridTile.Type prevType, TileObject? changer) =>
        Record(new GridViewEventInfo(tile, GridObjectEventType.TileChanged, tile.Health, changer));

    public void HammerUsed(IGridTile tile, TileObject? tileObject) => Record(tileObject != null
        ? new GridViewEventInfo(tileObject, GridObjectEventType.Hammer)
        : new GridViewEventInfo(tile, GridObjectEventType.Hammer, tile.Health, null));

    public void ColorRemoverUsed(IGridTile? tile, TileObject? tileObject)
    {
        if (tileObject != null)
            Record(new GridViewEventInfo(tileObject, GridObjectEventType.Hammer));
        else if (tile != null)
            Record(new GridViewEventInfo(tile, GridObjectEventType.ColorRemover, tile.Health, null));
    }

    public void MatchingBreak()
    {
        if (m_gridObjectEvents.Count > 0)
            Record(new GridViewEventInfo(GridObjectEventType.MatchingBreak));
    }

    public void Shuffled() => m_isShuffled = true;

    public void IdleStarted() => EventManager.SendSimpleEvent(Events.IdleStarted);

    public void GameCompleted()
    {
        foreach (var (piece, view) in m_tileObjects)
        {
            if (piece is { IsMatchable: true, IsDisposed: false })
                view.GameCompleted();
        }
    }

    /// <summary>Puts the records in the order of the turn. The rules tell of some things before their causes.</summary>
    public void SortEvents()
    {
        if (m_gridObjectEvents.Count == 0)
            return;
        m_gridObjectEvents = [.. m_gridObjectEvents.OrderBy(static recorded => ((long)recorded.m_timestamp << 8) + (int)recorded.m_eventType)];
        m_isEventsReadyToPlay = true;
    }

    /// <summary>Pieces that the rules have taken off the board already, and that the player has still to see going.</summary>
    public int CountGoing(Predicate<TileObject> test) => m_gridObjectEvents.Count(
        recorded => recorded is { m_eventType: GridObjectEventType.Disposed, m_tileObject: { } piece } && test(piece));

    /// <summary>Birds that the last move has made, and that the player has still to see hatching.</summary>
    public int CountHatching(Predicate<TileObject> test) => m_gridObjectEvents.Count(
        recorded => recorded is { m_eventType: GridObjectEventType.Created, m_tileObject: { IsHero: true } bird } && test(bird));

    /// <summary>
    /// What the player has still to see of the last move, in the words in which it will then be told. Whom a boss takes counts for nothing.
    /// </summary>
    public IEnumerable<object> FindNewsToCome()
    {
        var flying = new HashSet<TileObject>();
        foreach (var recorded in m_gridObjectEvents)
        {
            switch (recorded)
            {
                case { m_eventType: GridObjectEventType.Disposed, m_tileObject: { } piece }
                    when recorded.m_disposeReason is not (TileObject.DisposeReasons.DestroyedByVacuumPig or TileObject.DisposeReasons.DestroyedByTruffleHog):
                    yield return new TileObjectViewDestroyedEvent { tileObjectType = piece.TileObjectType, wasInGoo = piece.IsInGoo, wasInIce = piece.WasInIce };
                    break;
                case { m_eventType: GridObjectEventType.TileChanged, m_tileHealth: <= 0, newGridTileType: GridTile.Type.Grass }:
                    yield return new TileViewChangedEvent { tileType = GridTile.Type.Grass };
                    break;
                case { m_eventType: GridObjectEventType.TileChanged, m_tileHealth: <= 0 }:
                    yield return new TileViewDestroyedEvent { tileType = GridTile.Type.Mud1 };
                    break;
                case { m_moveReason: TileObject.MoveReasons.HeroLaunching or TileObject.MoveReasons.HeroJumping, m_tileObject: HeroTileObject { IsOriginal: true } bird }
                    when flying.Add(bird):
                    yield return new HeroLaunchedEvent { tileObjectType = bird.TileObjectType };
                    break;
            }
        }
    }

    /// <summary>
    /// League points that the player has still to see coming in: of the birds that the rules have sent off already, and of so many that wait for the party.
    /// </summary>
    public int SumGoingScore(int waiting) => LeagueCycleManager.Instance is not { IsLeaguesUIActive: true } ? 0
        : LeagueScoreController.InThisLevel(Match3GameData.LeaguePoints) * (waiting + m_gridObjectEvents
            .Where(static recorded => recorded is { m_eventType: GridObjectEventType.Moved, m_moveReason: TileObject.MoveReasons.HeroLaunching or TileObject.MoveReasons.HeroJumping, m_tileObject.Creator: not TileObject.Creators.HeroLaunching })
            .Select(static recorded => recorded.m_tileObject).Distinct().Count());

    public GridViewEventInfo? GetLastEventInfo(TileObject tileObject)
    {
        for (int i = m_gridObjectEvents.Count - 1; i >= 0; i--)
        {
            if (m_gridObjectEvents[i].m_tileObject == tileObject)
                return m_gridObjectEvents[i];
        }

        return null;
    }

    /// <summary>An attack that will cover this piece in goo is recorded but not shown yet.</summary>
    public bool IsAddGooEventExist(TileObject tileObject)
    {
        foreach (var recorded in m_gridObjectEvents)
        {
            if (recorded.m_eventType != GridObjectEventType.EnemyAttacked)
                continue;
            if (recorded.m_changer is VacuumPigTileObject pig && pig.GooTargets.Contains(tileObject))
                return true;
            if (recorded.m_changer is SnakeTileObject && recorded.m_tileObject == tileObject)
                return true;
        }

        return false;
    }

    private static bool IsLaunchedHero(TileObject tileObject) => tileObject is HeroTileObject { IsLaunched: true };

    private void Record(GridViewEventInfo recorded) => m_gridObjectEvents.Add(recorded);
}
