namespace Plumora.Game.Competitions;

/// <summary>One of the team's news as it is shown.</summary>
public sealed class SBTeamLogAnnoucementData
{
    /// <summary>Its place in the team's log, by which the server knows it.</summary>
    public int logIndex;

    public string annoucementText = "";
    public bool isYourLog;
    public bool isLiked;
}
