namespace Plumora.Backend.Calendar;

/// <summary>A host of something that comes and goes with the calendar.</summary>
public interface IScheduled
{
    /// <summary>As the calendar and the testers' page name it.</summary>
    string EventName { get; }

    /// <summary>Players couldn't play it yet: it runs only for testers who switch it on, and the calendar takes another event instead.</summary>
    bool IsOnTrial => false;
}
