using Plumora.Game.Quests;
using srv;

namespace Plumora.Game.Player;

public sealed partial class PlayerRecords
{
    public List<CompleteLevelsQuest> Quests { get; } = [];

    /// <summary>The running campaign; none between campaigns.</summary>
    public CampaignData? Campaign { get; set; }

    public CompleteLevelsQuest? GetActiveCompleteLevelsQuest() => Quests.Find(quest => quest.state == QuestState.Active);
}
