using Plumora.Game.Framework;

namespace Plumora.Game.Services;

/// <summary>Holds the log that can be sent to support. In testers' builds it also collects what went wrong.</summary>
public sealed class ExceptionsLog : SceneSingleton<ExceptionsLog, SingletonPolicyDontDestroy>
{
    private const int MaxMessages = 1099;
    private const int DroppedAtOnce = 100;

    private readonly List<string> m_messages = new(32);
    private GameLog? m_log;

    public LumetLogger Logger { get; private set; } = null!;

    /// <summary>The newest so many characters, or all for 0.</summary>
    public string GetLog(int maxSymbols)
    {
        string text;
        lock (m_messages)
            text = string.Concat(m_messages);
        return maxSymbols > 0 && text.Length > maxSymbols ? text[^maxSymbols..] : text;
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        Logger = Object.Add<LumetLogger>();
        if (!BuildConfig.IsCheatsEnabled)
            return;
        m_log = GameLog.Current;
        m_log.Added += Collect;
    }

    protected override void OnDestroyed()
    {
        m_log?.Added -= Collect;
        base.OnDestroyed();
    }

    /// <summary>Lines come from all threads.</summary>
    private void Collect(GameLog.Entry entry)
    {
        if (entry.Type is GameLog.LogType.Log or GameLog.LogType.Warning)
            return;
        lock (m_messages)
        {
            m_messages.Add($"{entry.Message}\n{entry.StackTrace}\n\n");
            if (m_messages.Count > MaxMessages)
                m_messages.RemoveRange(0, DroppedAtOnce);
        }
    }
}
