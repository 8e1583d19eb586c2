using System.Numerics;
using Plumora.Game.Quests;
using srv;

namespace Plumora.Backend.Quests;

/// <summary>What is kept of a player's campaign.</summary>
public sealed class CampaignBook
{
    private const int MostClosed = 2;

    public CampaignData? campaign;

    /// <summary>The hatchling that is seen in its quests.</summary>
    public string host = "";

    /// <summary>In the order of the campaign's items.</summary>
    public List<KeptQuest> quests = [];

    /// <summary>Not complete when its campaign ended; its last level may have been in play just then.</summary>
    public KeptQuest? late;

    /// <summary>Campaigns that have ended, the last ones. A clock that was wrong may have ended them: right again, it takes them out.</summary>
    public List<CampaignBook> closed = [];

    /// <summary>When the player's game has told of its quests last.</summary>
    public long heard;

    /// <summary>When the season's video was watched last.</summary>
    public long videoSeen;

    /// <summary>A tester wants this week's campaign next.</summary>
    public int? chosen;

    public bool IsMainLineDone => quests.TrueForAll(static quest => quest.isChallenge || quest.data.state == QuestState.Rewarded);

    public KeptQuest? Running => quests.Find(static quest => quest.data.state == QuestState.Active);

    /// <summary>In their record the late quest and the one of its closed campaign are two.</summary>
    public void JoinLate()
    {
        foreach (var past in closed)
        {
            if (past.quests.FindIndex(quest => quest.data.id == late?.data.id) is >= 0 and var at)
                past.quests[at] = late!;
        }
    }

    public void PutAway()
    {
        closed = [.. closed.TakeLast(MostClosed - 1), new CampaignBook { campaign = campaign, host = host, quests = quests }];
        (campaign, quests, late) = (null, [], Running);
    }

    public void TakeOut(long startTime)
    {
        if (closed.Find(past => past.campaign?.startTime == startTime) is not { } known)
            return;
        closed.Remove(known);
        (campaign, host, quests) = (known.campaign, known.host, known.quests);
        if (late != null && quests.Contains(late))
            late = null;
    }
}

/// <summary>A quest and what it gives. All of it is drawn when the quest is made; what was granted takes the place of what was drawn.</summary>
public sealed class KeptQuest
{
    public QuestData data = new();
    public bool isChallenge;
    public GachaGiftItem[] chest = [];

    /// <summary>What lies in the cells of a dig.</summary>
    public GachaGiftItem[] cells = [];

    /// <summary>Those of them that came with the chest.</summary>
    public GachaGiftItem[] rest = [];

    /// <summary>What the campaign adds: a decoration, the grand chest.</summary>
    public GachaGiftItem[] group = [];

    public QuestObjectiveData Objective => data.objectives[0];

    public bool IsDig => data.typeId == (int)QuestType.Digger;

    public int Dug => BitOperations.PopCount((ulong)Objective.fieldBits);

    /// <summary>A dig is over with its last key, everything else with its last level.</summary>
    public bool IsComplete => IsDig ? Array.TrueForAll(Objective.keyLevels, key => key < Dug) : Objective.progress >= Objective.count;

    public bool IsDugAt(int cell) => (Objective.fieldBits & (1L << cell)) != 0;

    public GachaGiftItem[] FindUndug() => [.. cells.Where((_, cell) => !IsDugAt(cell))];
}
