namespace Plumora.Backend.Calendar;

/// <summary>A host of something that comes and goes with the calendar.</summary>
public interface IScheduled
{
    /// <summary>As the calendar and the testers' page name it.</summary>
    string EventName { get; }
}
