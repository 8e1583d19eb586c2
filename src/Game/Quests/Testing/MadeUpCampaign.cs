using Plumora.Game.App;
using Plumora.Game.Player;
using srv;

namespace Plumora.Game.Quests;

/// <summary>For screens that are opened by themselves: a campaign runs, its first quest is won and the second one begun.</summary>
internal static class MadeUpCampaign
{
    private const string Id = QuestManager.DummyQuestIdPrefix + "campaign";
    private const long Minute = 60_000;
    private const long Days = 3 * 24 * 60 * Minute;

    private static readonly QuestType[] s_line = [QuestType.Levels, QuestType.Digger, QuestType.SingleLifeLevels, QuestType.Levels];

    /// <summary>Does nothing while a campaign is known.</summary>
    /// <param name="roomId">Empty for an off-season.</param>
    /// <param name="hatchlingId">Empty for one that is about nobody.</param>
    public static void Run(string roomId, string hatchlingId)
    {
        if (GameProgress.Instance is { } progress && progress.LastLevelIndex < GameConfig.CampaignEnabledAtLevel)
            progress.SetLastLevelIndex(GameConfig.CampaignEnabledAtLevel);
        var player = PlayerState.Current;
        if (player.Campaign != null)
            return;
        long now = new DateTimeOffset(player.Now()).ToUnixTimeMilliseconds();
        var quest = DiggerQuest.BuildMockQuest();
        (quest.groupId, quest.endTime, quest.state) = (Id, quest.startTime.AddMilliseconds(Days), QuestState.Active);
        quest.Objective.progress = 4;
        var campaign = new CampaignData
        {
            id = Id, roomId = roomId, hatchlingId = hatchlingId, startTime = now - Minute, endTime = now + Days, startQuestPrice = 1500,
            items = [.. s_line.Select((type, index) => new QuestGroupItem
            {
                questId = index == 1 ? quest.uniqueId : Id + index,
                typeId = (int)type,
                hasDecoInGroupGifts = index == 1,
                groupGiftItems = index != 1 ? [] : [new GachaGiftItem { type = Inventory.ItemTypes.Decoration, stringId = roomId.Length > 0 ? "decoration_gift_underwater2" : "decoration_gift_ch1", count = 1 }],
                state = index switch { 0 => QuestState.Rewarded, 1 => QuestState.Active, _ => QuestState.NotStarted },
            })],
        };
        Begin();
        // The real server knows nothing of it, and answers in the middle of the look.
        if (FirstScreen.IsOnlyLook)
            GameClient.OnPlayerStatusUpdate += _ => Begin();

        void Begin()
        {
            player.Campaign = campaign;
            if (!player.Quests.Contains(quest))
                player.Quests.Add(quest);
        }
    }
}
