/*
 * Builds quests and a campaign for trying things out, and completes them without a request. The
 * builders fill the player's list through AddMockQuest; CompleteQuest and CompleteQuestPart turn
 * to this code when a quest's id starts with the dummy prefix. CompleteMock and CompleteMockPart
 * then make up the answer themselves and run the callback at once. A changed list or dig sets
 * m_needSave, on which Tick stores the quests.
 */
using Plumora.Game.Player;
using srv;
using ItemTypes = Plumora.Game.Player.Inventory.ItemTypes;

namespace Plumora.Game.Quests;

/// <summary>Quests of developers: no server knows of them.</summary>
public sealed partial class QuestManager
{
    private const long MsPerHour = 3_600_000;

    /// <summary>How long those last that are made from now on.</summary>
    public long MockQuestDurationSeconds { get; set; }

    /// <summary>
    /// The increment is in milliseconds and is added to the start that the factory has set.
    /// AddMockCountyFair passes 1, 2 and 3 for its quests; GetActiveCampaignQuest picks the
    /// earliest start.
    /// </summary>
    public void AddMockQuest<T>(Func<T> factoryMethod, bool clearQuests, int incStartTime) where T : QuestBase
    {
        if (clearQuests)
            Quests.Clear();
        var quest = factoryMethod();
        quest.startTime = quest.startTime.AddMilliseconds(incStartTime);
        Quests.Add(quest);
        m_needSave = true;
    }

    public void BuildMockSingleLifeQuest() => AddMockQuest(SingleLifeLevelsQuest.BuildMockQuest, clearQuests: true, 0);

    public void BuildMockLevelsQuest() => AddMockQuest(LevelsQuest.BuildMockQuest, clearQuests: true, 0);

    public void BuildMockDiggerQuest() => AddMockQuest(DiggerQuest.BuildMockQuest, clearQuests: true, 0);

    public void AddMockCountyFair()
    {
        Log.Info("QuestManager.AddMockCountyFair()");
        AddMockQuest(LevelsQuest.BuildMockQuest, clearQuests: true, 1);
        AddMockQuest(DiggerQuest.BuildMockQuest, clearQuests: false, 2);
        AddMockQuest(LevelsQuest.BuildMockQuest, clearQuests: false, 3);
        // Drops the fraction of a second: 12.7 seconds become 12000 milliseconds.
        long start = new DateTimeOffset(World.Time.UtcNow).ToUnixTimeSeconds() * 1000;
        (QuestType Kind, int Decoration)[] entries =
        [
            (QuestType.Digger, 0), (QuestType.Digger, 1), (QuestType.Digger, 0), (QuestType.SingleLifeLevels, 0), (QuestType.Levels, 2),
            (QuestType.SingleLifeLevels, 0), (QuestType.Levels, 0), (QuestType.Levels, 3), (QuestType.Levels, 0),
        ];
        CurrentCampaignData = new CampaignData
        {
            id = "County Fair", roomId = "sn10", startTime = start, endTime = start + MsPerHour, nextQuestStartTimestamp = start + 1200,
            items =
            [
                .. entries.Select((entry, index) => new QuestGroupItem
                {
                    questId = "sn6", typeId = (int)entry.Kind, startTime = start, endTime = start + MsPerHour, hasGroupReward = true,
                    state = index == 0 ? QuestState.Active : QuestState.NotStarted, groupGiftItems = [.. MockGifts(entry.Decoration)],
                }),
            ],
        };
        // Rebuilds the first three of the nine entries from the quests just added, so that types
        // and times agree; state and gifts stay. The campaign's id becomes each quest's groupId,
        // by which GetActiveCampaignQuest finds it. There must be at least as many entries as
        // quests.
        for (int i = 0; i < Quests.Count; i++)
        {
            var (quest, old) = (Quests[i], CurrentCampaignData.items[i]);
            (quest.groupId, quest.roomId) = (CurrentCampaignData.id, CurrentCampaignData.roomId);
            CurrentCampaignData.items[i] = new QuestGroupItem
            {
                questId = quest.roomId, typeId = (int)quest.questType, state = old.state, hasGroupReward = true, groupGiftItems = old.groupGiftItems,
                startTime = new DateTimeOffset(quest.startTime).ToUnixTimeMilliseconds(), endTime = new DateTimeOffset(quest.endTime).ToUnixTimeMilliseconds(),
            };
        }
    }

    private static IEnumerable<GachaGiftItem> MockGifts(int decoration)
    {
        yield return new GachaGiftItem { type = ItemTypes.CampaignToken, count = 50 };
        // Number 0 means tokens only; 2 adds decoration_gift_countyfair_2.
        if (decoration > 0)
            yield return new GachaGiftItem { type = ItemTypes.Decoration, stringId = $"decoration_gift_countyfair_{decoration}", count = 1 };
    }

    private void CompleteMock(QuestBase quest, Action<QuestCompleteResponse>? onSuccess)
    {
        SetQuestState(quest, QuestState.Rewarded, forceNotify: false);
        GiveMock(ItemTypes.PreGameBoosterThudra);
        var answer = new QuestCompleteResponse
        {
            completedQuestId = quest.uniqueId,
            giftItems = [new GachaGiftItem { giftItemId = "DummyQuest", type = ItemTypes.PreGameBoosterThudra, count = 1 }],
        };
        // One coin for each step still missing: count 10 and progress 7 give 3. Range throws on a
        // negative count, hence the lower bound of 0.
        if (quest is DiggerQuest { objective: var dig })
            answer.unusedPartsGiftItems = [.. Enumerable.Range(0, Math.Max(0, dig.count - dig.progress)).Select(static _ => MockCoin())];
        long start = new DateTimeOffset(quest.startTime).ToUnixTimeMilliseconds();
        // Only a campaign whose id contains the dummy prefix is touched. Its entry is matched by
        // start and type, and takes over the Rewarded state so that GetFinishedQuestCount includes
        // it.
        if (CurrentCampaignData is { } campaign && campaign.id.Contains(DummyQuestIdPrefix, StringComparison.Ordinal)
            && Array.Find(campaign.items, item => item.startTime == start && item.typeId == (int)quest.questType) is { } entry)
        {
            entry.state = quest.state;
            if (entry.hasGroupReward)
            {
                answer.groupGiftItems = [new GachaGiftItem { giftItemId = "DummyQuestGroup", type = ItemTypes.PreGameBoosterPyrraAndVexel, count = 1 }];
                GiveMock(ItemTypes.PreGameBoosterPyrraAndVexel);
            }
        }

        onSuccess?.Invoke(answer);
    }

    private void CompleteMockPart(QuestBase quest, QuestPartCompleteData part, Action<GachaGiftItem[]>? onSuccess)
    {
        var gift = MockCoin();
        if (quest is DiggerQuest { DiggerObjective: var dig } && part is DiggerQuestPartCompleteData { cellIndexToDig: var cell })
        {
            // A rise in the key count, say from 1 to 2, is how the code learns that the cell held
            // a key, so the count must be taken before digging.
            int before = dig.FoundKeysCount();
            dig.DigHole(cell);
            m_needSave = true;
            if (dig.FoundKeysCount() > before)
                gift.type = ItemTypes.QuestKey;
        }

        if (gift.type != ItemTypes.QuestKey)
            GiveMock(ItemTypes.PreGameBoosterThudra);
        onSuccess?.Invoke([gift]);
    }

    /// <summary>
    /// Makes a new object on each call, which lets CompleteMockPart change the type of its gift.
    /// </summary>
    private static GachaGiftItem MockCoin() => new() { giftItemId = "DummyQuest", type = ItemTypes.BirdCoin, count = 1 };

    private static void GiveMock(ItemTypes type)
    {
        // Without an inventory or an item of this type, nothing is given and nothing is reported.
        if (Inventory.Instance is { } inventory && PlayerState.Current.First(type) is { } item)
            inventory.ApplyOperation(new Inventory.OperationBuy(item, 0, 1, ItemTypes.BirdCoin), true);
    }
}
