using Plumora.Engine;
using Plumora.Game.Quests;

namespace Plumora.Game.Player;

public sealed partial class GameData
{
    public List<QuestTypeSprite> m_questIcons = [];
    public List<ChestData> m_chests = [];

    /// <summary>That of the chest which the running campaign's keys open.</summary>
    private string? QuestKeySprite => GetChestData(QuestManager.Instance?.CurrentCampaignData switch
    {
        null => ChestType.Event,
        { IsOffSeason: true } => ChestType.OffSeasonDig,
        _ => ChestType.SeasonStandard,
    })?.key;

    public string? GetQuestIcon(QuestType questType)
    {
        if (m_questIcons.Find(entry => entry.questType == questType) is { } found)
            return found.sprite;
        Log.Error("GameData :: GetQuestIcon is null for " + questType);
        return null;
    }

    public ChestData? GetChestData(ChestType chestType) => m_chests.Find(chest => chest.chestType == chestType);
}

public sealed class QuestTypeSprite
{
    public QuestType questType;
    public string sprite = "";
}

public enum ChestType
{
    Unknown = 0,
    Event = 1,
    EventDig = 2,
    SeasonStandard = 3,
    SeasonGrand = 4,
    SeasonDig = 5,
    OffSeasonGrand = 6,
    OffSeasonStandard = 7,
    OffSeasonDig = 8,
}

public sealed class ChestData
{
    public ChestType chestType;

    /// <summary>The chest as it stands on the island, and as screens show it.</summary>
    [System.Text.Json.Serialization.JsonIgnore]
    public Template templateInRoom
    {
        get => field ??= QuestChests.InRoom(chestType);
        set;
    }

    [System.Text.Json.Serialization.JsonIgnore]
    public Template templateUI
    {
        get => field ??= QuestChests.OnScreen(chestType);
        set;
    }

    public string icon = "";
    public string key = "";
    public string roomId = "";
}
