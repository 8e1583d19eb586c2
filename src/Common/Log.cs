namespace Plumora.Common;

public enum LogSeverity
{
    Info,
    Warning,
    Error,
}

/// <summary>
/// Where every part of the game reports what it noticed. The sink belongs to the thread, so that games
/// side by side don't hear each other; without one, lines go to the error stream.
/// </summary>
public static class Log
{
    [ThreadStatic]
    private static Action<LogSeverity, string>? s_sink;

    public static Action<LogSeverity, string>? Sink
    {
        get => s_sink;
        set => s_sink = value;
    }

    /// <summary>Whatever matters less is dropped.</summary>
    [field: ThreadStatic]
    public static LogSeverity Least { get; set; }

    /// <summary>Lines of all threads that have no sink of their own, told on those threads.</summary>
    public static event Action<LogSeverity, string>? Heard;

    public static void Info(string message) => Write(LogSeverity.Info, message);
    public static void Warning(string message) => Write(LogSeverity.Warning, message);
    public static void Error(string message) => Write(LogSeverity.Error, message);

    private static void Write(LogSeverity severity, string message)
    {
        if (severity < Least)
            return;
        if (s_sink is { } sink)
        {
            sink(severity, message);
            return;
        }

        try
        {
            Console.Error.WriteLine($"{severity}: {DateTime.UtcNow:u} {message}");
        }
        catch (IOException)
        {
            // The terminal that it was started from has been closed since.
        }

        Heard?.Invoke(severity, message);
    }
}
