namespace Plumora.Game.Island;

/// <summary>One step of a schedule, and how often it may come.</summary>
public sealed class ScheduleEntry
{
    /// <summary>The step's name; what is stored about it stands under this name too.</summary>
    public string methodId = "";

    /// <summary>Hours that it rests after a success; 0 for none.</summary>
    public float restInterval;

    /// <summary>So many successes are all that a player ever gets; 0 for no end.</summary>
    public int showCount;

    /// <summary>Has its turn however much has been shown already.</summary>
    public bool isCritical;

    /// <summary>Its success ends the walk.</summary>
    public bool isBreak;

    public bool isIgnore;
}
