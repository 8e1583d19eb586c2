namespace Plumora.Backend.Calendar;

/// <summary>What a tester has switched on or off for themselves, against the calendar.</summary>
public sealed class EventSwitches
{
    public Dictionary<string, Switch> switches = [];

    public sealed class Switch
    {
        /// <summary>Both are 0 for what is off.</summary>
        public long start;

        public long end;

        /// <summary>An event of the calendar that only ends earlier, or a whole one that the tester has begun.</summary>
        public bool isOwn;
    }
}
