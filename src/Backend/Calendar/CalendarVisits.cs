using Plumora.Backend.Players;

namespace Plumora.Backend.Calendar;

/// <summary>The calendar as one player has it.</summary>
public static class CalendarVisits
{
    private const long MsPerMinute = 60_000;

    extension(Visit visit)
    {
        /// <summary>When the event that runs now began and ends for this player; none when it doesn't run.</summary>
        public OpenTime? FindOpen(string name)
        {
            if (visit.Own<EventSwitches>().switches.GetValueOrDefault(name) is not { } set)
                return visit.Settings.Calendar.Find(name, visit.Now, visit.IsPlayable);
            var time = new OpenTime(DateTime.UnixEpoch.AddMilliseconds(set.start), DateTime.UnixEpoch.AddMilliseconds(set.end));
            return time.Contains(visit.Now) ? time : null;
        }

        /// <summary>A tester has begun it, so it is open to whoever hasn't come far enough.</summary>
        public bool IsSwitchedOn(string name) => visit.Own<EventSwitches>().switches.GetValueOrDefault(name) is { isOwn: true };

        /// <summary>For testers: it begins now, whatever the calendar says.</summary>
        public void SwitchOn(string name, int minutes) => visit.Own<EventSwitches>().switches[name] =
            // The first moment of an event doesn't belong to it on the device.
            new EventSwitches.Switch { start = visit.NowMs - 1, end = visit.NowMs + minutes * MsPerMinute, isOwn = true };

        /// <summary>What would come after the event's end comes with the next such event. After one that a tester has begun, nobody knows when.</summary>
        public long PutOff(string name, long time, long end) =>
            time >= end && !visit.IsSwitchedOn(name) && visit.Settings.Calendar.FindNext(name, visit.Now) is { } next ? new DateTimeOffset(next).ToUnixTimeMilliseconds() : time;

        private bool IsPlayable(string name) => Array.Exists(visit.Hosts, host => host is IScheduled { IsOnTrial: false } scheduled && scheduled.EventName == name);
    }
}
