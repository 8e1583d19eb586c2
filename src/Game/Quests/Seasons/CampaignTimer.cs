using Plumora.Game.Framework;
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

    protected override void OnFirstRun() => EventManager.ConnectFor(this, Events.InventoryUpdate, Follow);

    /// <summary>The server may have moved the end, or begun the next campaign.</summary>
    private void Follow()
    {
        if (Object.IsActive && QuestManager.Instance is { IsCurrentCampaignRunning: true } quests && quests.CurrentCampaignEndTime != TargetTime)
            Restart();
    }
}
