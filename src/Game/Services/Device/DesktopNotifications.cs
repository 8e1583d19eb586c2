using Plumora.Engine;

namespace Plumora.Game.Services;

/// <summary>
/// Messages that appear on the desktop at their time. A minimised window runs no frames, so they have a timer of their own; it ends with
/// the program, and nothing stays behind on the machine.
/// </summary>
public sealed class DesktopNotifications
{
    private static readonly TimeSpan s_step = TimeSpan.FromSeconds(1);

    private readonly TimeProvider m_clock = World.Current.Time.Provider;
    private readonly Lock m_lock = new();
    private readonly Dictionary<int, (DateTime Due, string Text)> m_waiting = [];
    private Timer? m_timer;

    public static DesktopNotifications Current => World.Current.Slot<DesktopNotifications>();

    /// <summary>Takes the messages instead of the desktop, on whatever thread; for tests.</summary>
    public Action<string> Show { get; set; } = DesktopMessage.Show;

    /// <summary>Takes the place of one that waits under the same number.</summary>
    public void Schedule(int id, string text, DateTime utcDue)
    {
        lock (m_lock)
        {
            m_waiting[id] = (utcDue, text);
            // The computer may sleep meanwhile, so the time of day is what counts.
            m_timer ??= new Timer(_ => ShowDue(), null, s_step, s_step);
        }
    }

    public void Cancel(int id)
    {
        lock (m_lock)
        {
            m_waiting.Remove(id);
            StopWhenEmpty();
        }
    }

    /// <summary>The timer asks for it; a test with a clock of its own does too.</summary>
    public void ShowDue()
    {
        string[] due;
        lock (m_lock)
        {
            var now = m_clock.GetUtcNow().UtcDateTime;
            var reached = m_waiting.Where(entry => entry.Value.Due <= now).OrderBy(static entry => entry.Value.Due).ToList();
            reached.ForEach(entry => m_waiting.Remove(entry.Key));
            due = [.. reached.Select(static entry => entry.Value.Text)];
            StopWhenEmpty();
        }

        foreach (string text in due)
            Show(text);
    }

    private void StopWhenEmpty()
    {
        if (m_waiting.Count > 0)
            return;
        m_timer?.Dispose();
        m_timer = null;
    }
}
