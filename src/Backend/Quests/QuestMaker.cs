/*
 * Turns the config's quest plans into quests with boards, chests and dig cells, and files each new
 * one twice: whole in the book, and as a short item in the campaign. A new quest is drawn by Make,
 * gets what is special to it from the caller, and is numbered and filed by Add. Restore starts
 * from such an item instead, has the rest drawn anew and puts the known values over it. The book
 * is the shared state: its quests decide ids, places and which boards count as played, so quests
 * must be made and filed one at a time, after book.campaign is set.
 */
using Plumora.Backend.Chests;
using Plumora.Backend.Players;
using Plumora.Game.Player;
using Plumora.Game.Quests;
using srv;
using ItemTypes = Plumora.Game.Player.Inventory.ItemTypes;

namespace Plumora.Backend.Quests;

/// <summary>Draws a campaign's quests for a player: their boards, their keys, and what lies in their chests and cells.</summary>
internal sealed class QuestMaker(Visit visit, QuestConfig.CampaignConfig config, CampaignBook book)
{
    /// <summary>
    /// Quests of the main line beyond this many get no outfit.
    /// </summary>
    private const int OutfitsInLine = 3;

    /// <summary>The quest that brings a decoration.</summary>
    private const int DecoratedQuest = 1;

    private const int KeysOfDig = 3;

    /// <summary>Every fourth board is a hard one.</summary>
    private const int HardStep = 4;

    public void MakeMainLine(CampaignPlan plan)
    {
        var line = config.mainLine ?? [];
        string[] outfits = ChooseOutfits(plan.Host);
        for (int i = 0; i < line.Length; i++)
        {
            // Boards are drawn against the quests already in the book, so each quest has to be
            // filed before the next one is made.
            var quest = Make(line[i], outfits.ElementAtOrDefault(i));
            if (i == DecoratedQuest && ChooseDecoration(plan) is { } decoration)
                quest.group = [new GachaGiftItem { giftItemId = "quest_decoration", type = ItemTypes.Decoration, stringId = decoration, count = 1 }];
            if (i == line.Length - 1)
            {
                // The screen of a week that is named after a hatchling has no great chest.
                if (book.campaign!.IsHatchlingOffSeason)
                    quest.chest = [.. quest.chest, .. DrawGrandChest()];
                else
                    quest.group = [.. quest.group, .. DrawGrandChest()];
            }

            // Comes after the gifts are set, because the campaign's item takes over the group as
            // it is now.
            Add(quest, outfits.ElementAtOrDefault(i));
        }
    }

    public KeptQuest MakeChallenge()
    {
        var kinds = config.challenges ?? [];
        // The kinds come round in the config's order: with three of them, the fourth challenge
        // counts three before it, and 3 % 3 leads back to the first.
        var quest = Make(kinds[book.quests.Count(static known => known.isChallenge) % kinds.Length], null);
        quest.isChallenge = true;
        Add(quest, null);
        return quest;
    }

    /// <summary>Of a quest that only its game knows any more.</summary>
    public void Restore(QuestGroupItem item, QuestData? known)
    {
        var line = (item.isChallenge ? config.challenges : config.mainLine) ?? [];
        // The place is the number of quests of the same sort already in the book, so items have to
        // be restored in the order in which they were made.
        int place = book.quests.Count(quest => quest.isChallenge == item.isChallenge);
        // A newer version may have put another one there since.
        if ((line.ElementAtOrDefault(place % Math.Max(line.Length, 1)) is { } own && (int)own.type == item.typeId ? own : Array.Find(line, plan => (int)plan.type == item.typeId)) is not { } plan)
            return;
        var quest = Make(plan, item.rewardOutfitId.Length > 0 ? item.rewardOutfitId : null);
        (quest.isChallenge, quest.group) = (item.isChallenge, item.groupGiftItems);
        // An off-season's great chest lies in the quest's own chest, which the item doesn't carry,
        // so it is drawn again. In other campaigns it has come back with the group.
        if (!item.isChallenge && place == line.Length - 1 && book.campaign!.IsHatchlingOffSeason)
            quest.chest = [.. quest.chest, .. DrawGrandChest()];
        if (known is { objectives: [{ levelNames.Length: > 0 } told, ..] })
        {
            quest.data.objectives = [told];
            // There must be a cell for each board the game knows, also where the config now plans
            // another number. Five boards and three drawn cells give cells 0, 1, 2, 0, 1; a quest
            // without cells stays without.
            quest.cells = [.. Enumerable.Range(0, quest.cells.Length == 0 ? 0 : told.levelNames.Length).Select(cell => quest.cells[cell % quest.cells.Length])];
        }

        (quest.data.id, quest.data.state, quest.data.startTime, quest.data.endTime) = (item.questId, item.state, item.startTime, item.endTime);
        // Only the book gets the quest here; unlike Add, this leaves the campaign's items alone.
        book.quests.Add(quest);
    }

    private void Add(KeptQuest quest, string? outfit)
    {
        var campaign = book.campaign!;
        // The count is taken before the quest joins the book, so a campaign's first id ends in 0.
        quest.data.id = $"{campaign.id}-{book.quests.Count}";
        (quest.data.startTime, quest.data.endTime, quest.data.state) = (campaign.startTime, campaign.endTime, QuestState.NotStarted);
        book.quests.Add(quest);
        campaign.items =
        [
            .. campaign.items,
            new QuestGroupItem
            {
                questId = quest.data.id, typeId = quest.data.typeId, startTime = campaign.startTime, endTime = campaign.endTime, state = quest.data.state,
                isChallenge = quest.isChallenge, hasGroupReward = quest.group.Length > 0, groupGiftItems = quest.group,
                hasDecoInGroupGifts = Array.Exists(quest.group, static gift => gift.type == ItemTypes.Decoration), rewardOutfitId = outfit ?? "",
            },
        ];
    }

    private KeptQuest Make(QuestConfig.QuestPlan plan, string? outfit)
    {
        var quest = new KeptQuest
        {
            data = new QuestData
            {
                typeId = (int)plan.type, initialIndex = book.quests.Count == 0 ? 0 : -1, groupId = book.campaign!.id, roomId = book.campaign.roomId, hatchlingId = book.host,
                objectives = [new QuestObjectiveData { type = QuestObjectiveType.ExternalLevels, count = plan.levels, levelNames = DrawBoards(plan.levels) }],
            },
            chest = [.. (config.chest ?? []).SelectMany(visit.DrawGift)],
        };
        if (outfit != null)
            quest.chest = [new GachaGiftItem { giftItemId = "quest_outfit", type = ItemTypes.Outfit, stringId = outfit, count = 1 }, .. quest.chest];
        if (plan.type == QuestType.Digger)
        {
            // Only digs have keys and cells, with one draw from the cell's gift for each level.
            quest.Objective.keyLevels = DrawKeys(plan.levels);
            quest.cells = [.. Enumerable.Range(0, plan.levels).SelectMany(_ => visit.DrawGift(config.cell))];
        }

        return quest;
    }

    private GachaGiftItem[] DrawGrandChest() => [.. (config.grandChest ?? []).Select(visit.Rewards.Draw)];

    /// <summary>None twice in a quest, and those first that the campaign hasn't had yet.</summary>
    private string[] DrawBoards(int count)
    {
        var played = book.quests.SelectMany(static quest => quest.Objective.levelNames).ToLookup(static name => name);
        var (easy, hard) = (Deck("quest"), Deck("questHard"));
        // With eight boards, the fourth and eighth are hard. An empty deck is made up for by the
        // other one, so both together must hold at least as many boards as are asked for, or the
        // last Dequeue throws.
        return [.. Enumerable.Range(1, count).Select(place => place % HardStep == 0 && hard.TryDequeue(out string? board) || easy.TryDequeue(out board) ? board : hard.Dequeue())];

        Queue<string> Deck(string pool)
        {
            string[] boards = [.. visit.Settings.Levels.Pool(pool)];
            visit.Chance.Shuffle(boards);
            // The sort is stable: boards played equally often keep their shuffled order, so the
            // shuffle has to come first.
            return new Queue<string>(boards.OrderBy(board => played[board].Count()));
        }
    }

    /// <summary>One soon, one at the very end, and the others between them.</summary>
    private int[] DrawKeys(int digs)
    {
        int part = digs / KeysOfDig;
        // Ten digs make parts of 3, so the keys fall into 0 to 2, 3 to 5 and 7 to 9. The ranges
        // don't overlap, and what the division leaves over lies before the last one.
        return [.. Enumerable.Range(0, KeysOfDig).Select(key => (key == KeysOfDig - 1 ? digs - part : key * part) + visit.Chance.Next(part))];
    }

    /// <summary>The plainest comes first. Whoever has nearly all of them gets something else for some.</summary>
    private string[] ChooseOutfits(string host)
    {
        var outfits = (visit.Settings.Catalogue.hatchlings.GetValueOrDefault(host)?.outfits ?? []).Where(static outfit => !outfit.isHidden).ToArray();
        visit.Chance.Shuffle(outfits);
        // Outfits the player lacks sort first, as false comes before true, and owned ones only
        // fill up the line. The second sort, by rarity, must follow Take, or it would decide which
        // are chosen.
        return
        [
            .. outfits.OrderBy(outfit => visit.Player.First(ItemTypes.Outfit, outfit.outfitId) != null).Take(OutfitsInLine)
                .OrderBy(static outfit => outfit.rarity2).Select(static outfit => outfit.outfitId),
        ];
    }

    /// <summary>One that the player lacks: the season's own, else that of a room that is open.</summary>
    private string? ChooseDecoration(CampaignPlan plan)
    {
        string[] all = plan.Room.Length > 0
            ? ["decoration_gift_underwater1", "decoration_gift_underwater2", "decoration_gift_underwater3"]
            :
            [
                .. (visit.Player.Config().roomConfigs ?? []).Where(room => room.roomHatchlings is [{ } first, ..] && first.unlockLevel <= visit.File.lastLevelIndex)
                    .Select(static room => "decoration_gift_" + room.roomId),
            ];
        string[] lacking = [.. all.Where(id => visit.Player.First(ItemTypes.Decoration, id) == null)];
        // Null once the player has them all; the quest then goes without a decoration.
        return lacking.Length > 0 ? lacking[visit.Chance.Next(lacking.Length)] : null;
    }
}
