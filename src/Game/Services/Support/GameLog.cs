using Lumet;
using Plumora.Engine;

namespace Plumora.Game.Services;

/// <summary>
/// Every line of this run: in a file, so that it is there after a crash, and the first and the newest of them in memory. It begins with
/// the program. The lines of all threads come in here.
/// </summary>
public sealed class GameLog
{
    public const string FileName = "gamelog.txt";
    public const string PreviousFileName = "gamelog_previous_session.txt";

    private const int MAX_START_LOGS = 50;
    private const int MAX_END_LOGS = 500;
    private const long MaxBytes = 50 << 20;

    /// <summary>Paths in the home folder name the user.</summary>
    private static readonly string[] s_home = HomeFolders();

    private readonly Lock m_lock = new();
    private readonly List<Entry> m_entries = [];
    private GrowingFile? m_file;

    public enum LogType
    {
        Error = 0,
        Assert = 1,
        Warning = 2,
        Log = 3,
        Exception = 4,
    }

    /// <summary>Told on the thread that the line comes from.</summary>
    public event Action<Entry>? Added;

    public static GameLog Current => World.Current.Slot<GameLog>();

    public IReadOnlyList<Entry> Entries
    {
        get
        {
            lock (m_lock)
                return [.. m_entries];
        }
    }

    /// <summary>Listens to the whole program from now on, also while it breaks down.</summary>
    public void BeginWithProgram(IDataFiles files)
    {
        Begin(files);
        Log.Heard += Add;
        AppDomain.CurrentDomain.UnhandledException += (_, broken) =>
            Add(LogType.Exception, (broken.ExceptionObject as Exception)?.Message ?? "", broken.ExceptionObject.ToString() ?? "");
        Log.Info("Starting log capture");
    }

    /// <summary>The log of the last run is set aside.</summary>
    public void Begin(IDataFiles files)
    {
        string path = $"{files.Root}/{FileName}", previous = $"{files.Root}/{PreviousFileName}";
        try
        {
            if (files.Exists(path))
            {
                files.Delete(previous);
                files.Move(path, previous);
            }
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            Log.Warning("GameLog :: the last run's log can't be set aside: " + fault.Message);
        }

        m_file = new GrowingFile(files, path, MaxBytes);
    }

    /// <summary>Its lines name whoever played, who was erased; it begins anew.</summary>
    public void Forget(IDataFiles files)
    {
        lock (m_lock)
            m_entries.Clear();
        m_file?.Dispose();
        ServicesFile.Discard($"{files.Root}/{PreviousFileName}");
        ServicesFile.Discard($"{files.Root}/{FileName}");
        Begin(files);
    }

    public void Add(LogSeverity severity, string message) => Add(
        severity switch { LogSeverity.Error => LogType.Error, LogSeverity.Warning => LogType.Warning, _ => LogType.Log }, message, "");

    public void Add(LogType type, string message, string stackTrace)
    {
        var entry = new Entry(DateTime.Now, HideHome(message), HideHome(stackTrace), type);
        lock (m_lock)
        {
            if (m_entries.Count >= MAX_START_LOGS + MAX_END_LOGS)
                m_entries.RemoveAt(MAX_START_LOGS);
            m_entries.Add(entry);
        }

        m_file?.Add(entry + "\n");
        Added?.Invoke(entry);
    }

    public static string HideHome(string text)
    {
        foreach (string folder in s_home)
            text = text.Replace(folder, "~", StringComparison.OrdinalIgnoreCase);
        return text;
    }

    private static string[] HomeFolders()
    {
        string home = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile).TrimEnd('/', '\\');
        return home.Length > 1 ? [.. new[] { home, home.Replace('\\', '/'), home.Replace("\\", @"\\") }.Distinct()] : [];
    }

    public sealed record Entry(DateTime TimeStamp, string Message, string StackTrace, LogType Type)
    {
        public override string ToString() => $"{TimeStamp} [{Type}]\n\n{Message}\n\n{StackTrace}";
    }
}
