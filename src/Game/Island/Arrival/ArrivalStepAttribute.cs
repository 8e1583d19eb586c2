namespace Plumora.Game.Island;

/// <summary>
/// Gives a method of <see cref="PopupScheduler"/> its turn when the player comes home. Below 100 stands what the room itself has to
/// tell, from 100 on what ended events still owe, from 200 on gifts and seasons, from 300 on news, which only come while nothing has been shown.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class ArrivalStepAttribute(int number) : Attribute
{
    public int Number => number;

    /// <inheritdoc cref="ScheduleEntry.restInterval"/>
    public float RestHours { get; init; }

    /// <inheritdoc cref="ScheduleEntry.isBreak"/>
    public bool IsBreak { get; init; }

    internal ScheduleEntry Describe(string step) => new()
    {
        methodId = step, restInterval = RestHours, isBreak = IsBreak, isCritical = number < 300,
    };
}
