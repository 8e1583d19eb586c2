using Plumora.Engine;
using Plumora.Game.App;

namespace Plumora.Game.Services;

/// <summary>
/// Messages that appear on the desktop at their time. A minimised window runs no frames, so they have a timer of their own; it ends with
/// the program, and nothing stays behind on the machine.
/// </summary>
public sealed class DesktopNotifications
{
    private static readonly TimeSpan s_step = TimeSpan.FromSeconds(1);

    /// <summary>Whatever comes later than this was slept over.</summary>
    private static readonly TimeSpan s_patience = TimeSpan.FromMinutes(1);

    private readonly TimeProvider m_clock = World.Current.Time.Provider;
    private readonly Lock m_lock = new();
    private readonly Dictionary<int, (DateTime Due, DateTime End, string Text)> m_waiting = [];
    private Timer? m_timer;

    public static DesktopNotifications Current => World.Current.Slot<DesktopNotifications>();

    /// <summary>Takes the messages instead of the desktop, on whatever thread; for tests.</summary>
    public Action<string> Show { get; set; } = DesktopMessage.Show;

    /// <summary>Takes the place of one that waits under the same number.</summary>
    /// <param name="utcEnd">From then on it isn't true any more.</param>
    public void Schedule(int id, string text, DateTime utcDue, DateTime utcEnd)
    {
        lock (m_lock)
        {
            m_waiting[id] = (utcDue, utcEnd, text);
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
        List<string> due = [];
        lock (m_lock)
        {
            var now = m_clock.GetUtcNow().UtcDateTime;
            foreach (var (id, message) in m_waiting.Where(entry => entry.Value.Due <= now).OrderBy(static entry => entry.Value.Due).ToArray())
            {
                m_waiting.Remove(id);
                // What a sleeping computer has missed isn't told in the night that it wakes in.
                var morning = now - message.Due < s_patience ? now : FindMorning(now);
                if (message.End <= morning)
                    continue;
                if (morning > now)
                    m_waiting[id] = message with { Due = morning };
                else
                    due.Add(message.Text);
            }

            StopWhenEmpty();
        }

        foreach (string text in due)
            Show(text);
    }

    /// <summary>By day that is now.</summary>
    private DateTime FindMorning(DateTime utcNow)
    {
        var zone = m_clock.LocalTimeZone;
        return TimeZoneInfo.ConvertTimeToUtc(NotificationManager.ConvertToTimeAfterNightHours(TimeZoneInfo.ConvertTimeFromUtc(utcNow, zone)), zone);
    }

    private void StopWhenEmpty()
    {
        if (m_waiting.Count > 0)
            return;
        m_timer?.Dispose();
        m_timer = null;
    }
}
