using srv;

namespace Plumora.Game.Competitions;

/// <summary>A milestone as it is shown.</summary>
public sealed class SBMilestoneScrollerData
{
    public bool isLastMilestone;
    public bool isClaimed;

    /// <summary>It is reached.</summary>
    public bool isFinished;

    /// <summary>It is the next one.</summary>
    public bool isProcessing;

    public int milestoneIndex;
    public SBMilestonesEntry milestoneEntry = new();

    public override string ToString() => $"Milestone {milestoneIndex}: Finished {isFinished} - Processing {isProcessing} - Last Milestone {isLastMilestone}";
}
