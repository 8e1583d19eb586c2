using Plumora.Board;

namespace Plumora.Bench;

/// <summary>One number for all that a game tells: every event in its order, with its time, its pieces and the state of chance.</summary>
internal sealed class GameDigest : IGameEvents, IDisposable
{
    private readonly CrumbixGameLogic m_engine;

    public GameDigest(CrumbixGameLogic engine)
    {
        m_engine = engine;
        GameEvents.AddHandler(this);
    }

    public ulong Value { get; private set; } = 14695981039346656037;

    public void Dispose() => GameEvents.RemoveHandler(this);

    /// <summary>The board as it lies there, with what no event tells.</summary>
    public void AddBoard()
    {
        foreach (var tileObject in m_engine.Grid.GetTileObjects())
            Add(tileObject);
        Add(m_engine.Suggestion);
        Add(m_engine.Random.NextDebugCounter);
        Add(m_engine.LevelWinCondition?.RemainingTurnCount ?? 0);
    }

    public void Add(long value)
    {
        Value = (Value ^ (ulong)value) * 1099511628211;
        Value ^= Value >> 29;
    }

    void IGameEvents.Created(TileObject tileObject) => AddEvent(1, tileObject);
    void IGameEvents.Disposed(TileObject tileObject) => AddEvent(2, tileObject);

    void IGameEvents.Moved(int fromX, int fromY, TileObject tileObject)
    {
        AddEvent(3, tileObject);
        Add(fromX);
        Add(fromY);
    }

    void IGameEvents.Damaged(TileObject tileObject, TileObject? damager, int damage) => AddEvent(4, tileObject, damager);

    void IGameEvents.TileObjectChanged(TileObject tileObject, TileObject? changer, TileObject.ChangeType changeType)
    {
        AddEvent(5, tileObject, changer);
        Add((int)changeType);
    }

    void IGameEvents.HeroLaunched(TileObject tileObject, TileObject? launcherTileObject, int launchZ) => AddEvent(6, tileObject, launcherTileObject);
    void IGameEvents.HeroConsumed(TileObject tileObject) => AddEvent(7, tileObject);
    void IGameEvents.EnemyAttacked(TileObject tileObject, TileObject? attackedTileObject) => AddEvent(8, tileObject, attackedTileObject);
    void IGameEvents.TileCreated(IGridTile tile) => AddEvent(9, tile);

    void IGameEvents.TileChanged(IGridTile tile, GridTile.Type prevType, TileObject? changer)
    {
        AddEvent(10, tile);
        Add(changer);
    }

    void IGameEvents.ChargingBoosterApplied(IGridTile tile) => AddEvent(11, tile);

    void IGameEvents.Matched(Match match)
    {
        AddEvent(12);
        Add(match);
    }

    void IGameEvents.Shuffled() => AddEvent(13);
    void IGameEvents.TurnStarted() => AddEvent(14);
    void IGameEvents.TurnEnded() => AddEvent(15);
    void IGameEvents.IdleStarted() => AddEvent(16);
    void IGameEvents.GameCompleted() => AddEvent(17);
    void IGameEvents.GameFailed() => AddEvent(18);
    void IGameEvents.HammerUsed(IGridTile tile, TileObject? tileObject) => AddEvent(19, tile);
    void IGameEvents.ColorRemoverUsed(IGridTile? tile, TileObject tileObject) => AddEvent(20, tileObject);

    private void AddEvent(int kind)
    {
        Add(kind);
        Add(m_engine.ObjectUpdateCounter);
        Add(m_engine.ObjectUpdateTimeOffset);
        Add(m_engine.Random.GetSeed());
    }

    private void AddEvent(int kind, TileObject tileObject, TileObject? other = null)
    {
        AddEvent(kind);
        Add(tileObject);
        Add(other);
    }

    private void AddEvent(int kind, IGridTile tile)
    {
        AddEvent(kind);
        Add(tile);
    }

    private void Add(TileObject? tileObject)
    {
        if (tileObject == null)
        {
            Add(-1);
            return;
        }

        ReadOnlySpan<int> facts =
        [
            (int)tileObject.TileObjectType, tileObject.X, tileObject.Y, tileObject.Z, tileObject.TileX, tileObject.TileY,
            tileObject.PreviousTileX, tileObject.PreviousTileY, tileObject.SpeedX, tileObject.SpeedY, tileObject.RestCount,
            tileObject.Health, (int)tileObject.MoveReason, (int)tileObject.DisposeReason, (int)tileObject.Creator,
            (tileObject.IsDisposed ? 1 : 0) + (tileObject.CanMove ? 2 : 0) + (tileObject.IsDry ? 4 : 0) + (tileObject.IsInGoo ? 8 : 0)
                + (tileObject.IsInIce ? 16 : 0) + (tileObject.IsLuggage ? 32 : 0) + (tileObject.IsFromSpawner ? 64 : 0),
        ];
        foreach (int fact in facts)
            Add(fact);
    }

    private void Add(IGridTile tile)
    {
        Add(tile.X);
        Add(tile.Y);
        Add((int)tile.TileType);
        Add(tile.Health);
    }

    private void Add(Match? match)
    {
        if (match == null)
        {
            Add(-2);
            return;
        }

        Add((int)match.MatchType);
        Add(match.X);
        Add(match.Y);
        Add(match.Z);
        Add(match.GetMatchSwitchDirection());
        Add(match.NeighbouringGems.Count);
        for (int i = 0; i < match.ObjectCount; i++)
            Add(match.GetObject(i));
        for (int i = 0; i < match.TileCount; i++)
            Add(match.GetTile(i)!);
    }
}
