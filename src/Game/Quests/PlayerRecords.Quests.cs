using Plumora.Game.Quests;
using srv;

namespace Plumora.Game.Player;

public sealed partial class PlayerRecords
{
    /// <summary>By their beginning.</summary>
    public List<QuestBase> Quests { get; } = [];

    /// <summary>The current campaign; none between campaigns.</summary>
    public CampaignData? Campaign { get; set; }

    public NextCampaign? NextCampaign { get; set; }

    /// <summary>When quests of each kind begin next; none until the server has told.</summary>
    public QuestSchedule[]? QuestSchedule { get; private set; }

    /// <summary>What the last status changed, with the state before. The game tells everybody once all of it is taken over.</summary>
    internal List<(QuestBase Quest, QuestState Before)> QuestNews { get; } = [];

    public CompleteLevelsQuest? GetActiveCompleteLevelsQuest() => Quests.OfType<CompleteLevelsQuest>().FirstOrDefault(static quest => quest.IsActive);

    internal void TakeOverQuests(PlayerStatusResponse status)
    {
        QuestNews.Clear();
        Campaign = status.campaignData;
        if (Campaign is { } campaign)
            campaign.items = [.. campaign.items.OrderBy(static item => item.isChallenge)];
        NextCampaign = status.nextCampaign;
        QuestSchedule = status.questSchedule;
        if (status.quests is not { } told)
            return;
        foreach (var data in told)
            TakeOver(data, status.heardPayload);
        // The level that is being played may still complete what the server has ended meanwhile.
        Quests.RemoveAll(quest => quest.IsRewarded
            || (!QuestManager.IsMock(quest) && quest is not CompleteLevelsQuest { IsPlayed: true } && !Array.Exists(told, data => data.id == quest.uniqueId)));
        SortQuests();
    }

    internal void SortQuests()
    {
        QuestBase[] sorted = [.. Quests.OrderBy(static quest => quest.startTime)];
        Quests.Clear();
        Quests.AddRange(sorted);
    }

    private void TakeOver(QuestData data, long heardPayload)
    {
        var known = Quests.Find(quest => quest.uniqueId == data.id);
        if ((known ?? QuestManager.ConstructByQuestType((QuestType)data.typeId)) is not { } quest)
            return;
        if (!quest.UpdateFromData(data, heardPayload) && known == null)
        {
            Log.Warning($"PlayerRecords :: the quest {data.id} asks for nothing and is left out");
            return;
        }

        if (known == null)
        {
            (quest.uniqueId, quest.groupId, quest.roomId, quest.giftIds, quest.groupGiftIds) = (data.id, data.groupId, data.roomId, data.giftIds, data.groupGiftIds);
            Quests.Add(quest);
        }

        (quest.startTime, quest.endTime) = (DateTime.UnixEpoch.AddMilliseconds(data.startTime), DateTime.UnixEpoch.AddMilliseconds(data.endTime));
        quest.initialIndex = data.initialIndex;
        quest.HatchlingId = Campaign is { hatchlingId.Length: > 0 } campaign ? campaign.hatchlingId : data.hatchlingId;
        quest.PartGifts = data.partGifts;
        var before = quest.state;
        quest.state = data.state;
        if (known == null || before != quest.state)
            QuestNews.Add((quest, before));
    }
}
