using srv;

namespace Plumora.Game.Quests;

/// <summary>A campaign runs.</summary>
public static class AtCampaign
{
    public const string Season = "sn4", Nori = "sn4_h2_nori";

    extension(GameStage stage)
    {
        /// <summary>
        /// The server tells of one, with a trail of five levels for each state and for each challenge. The active ones can be played.
        /// </summary>
        public CampaignData GiveCampaign(string id, string roomId, string hatchlingId, string states, string challenges = "")
        {
            long now = new DateTimeOffset(stage.Progress.ServerUtcNow).ToUnixTimeMilliseconds();
            var campaign = new CampaignData
            {
                id = id, roomId = roomId, hatchlingId = hatchlingId, startTime = now - 3_600_000, endTime = now + 86_400_000,
                nextQuestStartTimestamp = now + 4_000_000, startQuestPrice = 1500,
                items = [.. (states + challenges).Select((state, index) => new QuestGroupItem
                {
                    questId = $"{id}-{index}", typeId = (int)QuestType.Levels, isChallenge = index >= states.Length,
                    state = state switch { 'R' => QuestState.Rewarded, 'A' => QuestState.Active, _ => QuestState.NotStarted },
                })],
            };
            stage.Answer(new PlayerStatusResponse
            {
                campaignData = campaign,
                quests = [.. campaign.items.Where(static item => item.state == QuestState.Active).Select(item => new QuestData
                {
                    id = item.questId, typeId = item.typeId, groupId = id, startTime = campaign.startTime, endTime = campaign.endTime,
                    objectives = [new QuestObjectiveData { type = QuestObjectiveType.ExternalLevels, levelNames = ["c_Quest1", "c_Quest2", "c_Quest3", "c_Quest4", "c_Quest5"] }],
                })],
            });
            return campaign;
        }
    }
}
