namespace Plumora.Board;

/// <summary>The thread's one dispatcher of board events.</summary>
public static class GameEvents
{
    [ThreadStatic]
    private static GameEventsHandlers? s_handler;

    private static GameEventsHandlers Handlers => s_handler ??= new GameEventsHandlers();

    public static IGameEvents Handler => Handlers;

    /// <summary>How many events there were so far. While it stays the same, nothing changes.</summary>
    internal static int Count => Handlers.Count;

    /// <summary>How many pieces have gone so far.</summary>
    internal static int DisposedCount => Handlers.DisposedCount;

    public static void AddHandler(IGameEvents handler) => Handlers.AddHandler(handler);
    public static void RemoveHandler(IGameEvents handler) => Handlers.RemoveHandler(handler);

    /// <summary>For a run that begins on the thread of one that ended without a word.</summary>
    public static void RemoveAll() => s_handler = null;
}
