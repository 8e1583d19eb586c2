using System.Text.Json;
using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Backend.Calendar;

/// <summary>
/// When what goes on: a round of some weeks that begins anew for ever. All players of a server share it, and it needs no care. A
/// feature with several windows never has two at once.
/// </summary>
public sealed class EventCalendar
{
    private const int DaysOfWeek = 7;

    public DateOnly firstMonday = new(1970, 1, 5);
    public int hour = 8;
    public int roundDays = 28;
    public Window[] windows = [];

    /// <summary>So many levels has a player won before an event begins for them. Events with a level in their own configuration aren't named here.</summary>
    public Dictionary<string, int> fromLevels = [];

    public static EventCalendar Read(BuiltInConfig config) => JsonSerializer.Deserialize<EventCalendar>(config.Read("calendar"), Records.Plain) ?? new EventCalendar();

    /// <summary>The time around this moment in which the event runs, or none. What nobody can play leaves its time to another.</summary>
    public OpenTime? Find(string name, DateTime now, Func<string, bool> isPlayable)
    {
        var round = RoundOf(now);
        foreach (var window in windows)
        {
            if ((isPlayable(window.@event) ? window.@event : window.instead) != name)
                continue;
            var time = new OpenTime(round.AddDays(window.from), round.AddDays(window.until));
            if (time.Contains(now))
                return time;
        }

        return null;
    }

    /// <summary>When it begins next; none when it never does.</summary>
    public DateTime? FindNext(string name, DateTime now)
    {
        var round = RoundOf(now);
        return windows.Where(window => window.@event == name).SelectMany(window => new[] { round.AddDays(window.from), round.AddDays(roundDays + window.from) })
            .Where(start => start > now).Select(static start => (DateTime?)start).Min();
    }

    /// <summary>The week around this moment, from the morning of one such day to the next.</summary>
    public OpenTime WeekOf(DateTime now, DayOfWeek first = DayOfWeek.Monday)
    {
        var start = Origin.AddDays(((int)first + DaysOfWeek - 1) % DaysOfWeek);
        start = start.AddDays(DaysOfWeek * Math.Floor((now - start).TotalDays / DaysOfWeek));
        return new OpenTime(start, start.AddDays(DaysOfWeek));
    }

    /// <summary>What comes twice a round differs there.</summary>
    public bool IsSecondHalf(DateTime now) => (now - RoundOf(now)).TotalDays * 2 >= roundDays;

    /// <summary>What comes once a round differs from one to the next.</summary>
    public bool IsEvenRound(DateTime now) => (RoundOf(now) - Origin).Days / roundDays % 2 == 0;

    private DateTime Origin => firstMonday.ToDateTime(new TimeOnly(hour, 0), DateTimeKind.Utc);

    private DateTime RoundOf(DateTime now) => Origin.AddDays(roundDays * Math.Floor((now - Origin).TotalDays / roundDays));

    /// <summary>From the morning of one day of the round until that of another.</summary>
    public sealed class Window
    {
        public string @event = "";
        public int from;
        public int until;
        public string instead = "";
    }
}
