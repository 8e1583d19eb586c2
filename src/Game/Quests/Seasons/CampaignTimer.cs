using Plumora.Game.Player;

namespace Plumora.Game.Quests;

/// <summary>Counts down to the end of the running campaign.</summary>
public sealed class CampaignTimer : GenericTimer
{
    protected override DateTime? FindEnd() => QuestManager.Instance is { IsCurrentCampaignRunning: true } quests ? quests.CurrentCampaignEndTime : null;
}
