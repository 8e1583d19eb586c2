namespace Plumora.Board;

/// <summary>Writes down what an engine tells, each line after the time of its event.</summary>
internal sealed class EventLog : IGameEvents
{
    private readonly GameLogic m_engine;

    public EventLog(GameLogic engine)
    {
        m_engine = engine;
        GameEvents.AddHandler(this);
    }

    public List<string> Lines { get; } = [];

    public void Stop() => GameEvents.RemoveHandler(this);

    void IGameEvents.Created(TileObject tileObject) => Add($"Created {tileObject.TileObjectType}");
    void IGameEvents.Disposed(TileObject tileObject) => Add($"Disposed {tileObject.X},{tileObject.Y}");
    void IGameEvents.Moved(int fromX, int fromY, TileObject tileObject) => Add($"Moved {fromX},{fromY} to {tileObject.X},{tileObject.Y}");
    void IGameEvents.Matched(Match match) => Add($"Matched {match.MatchType}");
    void IGameEvents.Shuffled() => Add("Shuffled");
    void IGameEvents.TurnStarted() => Add("TurnStarted");
    void IGameEvents.TurnEnded() => Add("TurnEnded");
    void IGameEvents.IdleStarted() => Add("IdleStarted");
    void IGameEvents.GameCompleted() => Add("GameCompleted");
    void IGameEvents.GameFailed() => Add("GameFailed");

    private void Add(string line) => Lines.Add($"{m_engine.ObjectUpdateCounter} {line}");
}
