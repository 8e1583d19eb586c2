using System.Numerics;
using Plumora.Game.Quests;
using srv;

namespace Plumora.Backend.Quests;

/// <summary>What is kept of a player's campaign.</summary>
public sealed class CampaignBook
{
    public CampaignData? campaign;

    /// <summary>The hatchling that is seen in its quests.</summary>
    public string host = "";

    /// <summary>In the order of the campaign's items.</summary>
    public List<KeptQuest> quests = [];

    /// <summary>Not complete when its campaign ended; its last level may have been in play just then.</summary>
    public KeptQuest? late;

    /// <summary>When the player's game has told of its quests last.</summary>
    public long heard;

    /// <summary>When the season's video was watched last.</summary>
    public long videoSeen;

    /// <summary>A tester wants this week's campaign next.</summary>
    public int? chosen;

    public bool IsMainLineDone => quests.TrueForAll(static quest => quest.isChallenge || quest.data.state == QuestState.Rewarded);

    public KeptQuest? Running => quests.Find(static quest => quest.data.state == QuestState.Active);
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
