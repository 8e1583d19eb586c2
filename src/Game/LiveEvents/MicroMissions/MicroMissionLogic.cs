using Plumora.Game.Player;
using srv;

namespace Plumora.Game.LiveEvents;

public sealed class MicroMissionLogic : EventLogic
{
    public override QuestConfig.MiniEventType Type => QuestConfig.MiniEventType.MicroMission;

    public override bool IsDroppedByStatus => true;

    /// <summary>A mission has a time of its own.</summary>
    public override long GetEndTime(MiniEventInfo info) => info.currentMission?.endTime ?? 0;

    public GrandPrixInfo? Standings { get; set; }

    /// <summary>Its reward waits to be claimed.</summary>
    public bool IsFinishedCurrentMission => false;

    public void OnClaimReward(bool fromPlayButton) { }

    public void UpdateGrandPrixPoint(int points)
    {
        // An answer leaves the standings as they are, so repeated points are still in them.
        if (!Player.IsRepeating && Standings is { } standings)
            standings.grandPrixPoints += points;
    }
}
