using Plumora.Game.Player;

namespace Plumora.Game.Quests;

/// <summary>Counts down to the end of the running campaign.</summary>
public sealed class CampaignTimer : GenericTimer
{
    protected override bool Aim()
    {
        if (QuestManager.Instance is not { IsCurrentCampaignRunning: true } quests)
            return false;
        TargetTime = quests.CurrentCampaignEndTime;
        return true;
    }
}
