using Plumora.Game.Framework;
using Plumora.Game.Island;
using Plumora.Game.Player;
using Plumora.Game.Quests;

namespace Plumora.Game.App;

/// <summary>The rooms of the island: where they are seen, which one the player is in, and how far they have come.</summary>
public sealed partial class GameManager
{
    private const string DefaultUi = "Ingame/IngameUI_Default";

    private RoomData[]? m_roomData;

    public RoomData[] m_rooms
    {
        get => m_roomData ??= RoomCatalogue.Make(static index => ShoreThing.NameOf(index) ?? "");
        set => m_roomData = value;
    }

    public RoomData[] Rooms => m_rooms;

    public PeakRoomData? m_peakRoom { get; set; } = new(DefaultUi, "shores/peak/summit");

    public BossRoomData[] m_bossRooms { get; set; } =
    [
        new("Grandhog", "shores/bosses/grandhog"), new("TruffleHog", "shores/bosses/trufflehog"), new("VacuumPig", "shores/bosses/vacuumpig"),
    ];

    /// <summary>One for each kind of quest that has a scene.</summary>
    public QuestRoomData[] m_questRooms { get; set; } = QuestScenes.All;

    public QuestRoomData[] QuestRooms => m_questRooms;

    /// <summary>The room that the player is in.</summary>
    public int RoomIndex
    {
        get;
        set => field = Math.Clamp(value, 0, Math.Max(0, m_rooms.Length - 1));
    }

    public RoomData CurrentRoomData => m_rooms[RoomIndex];

    public string CurrentRoomId => GameConfig.GetRoomConfig(RoomIndex)?.roomId ?? "";

    /// <summary>Empty between campaigns.</summary>
    public string CurrentSeasonRoomId => QuestManager.Instance?.CurrentCampaignData?.roomId ?? "";

    public bool IsInSeasonRoom => CurrentSeasonRoomId.Length > 0 && CurrentSeasonRoomId == CurrentRoomId;

    public QuestRoomData.ThemeType CurrentThemeType => QuestManager.Instance?.CurrentCampaignData switch
    {
        { IsHatchlingOffSeason: true } => QuestRoomData.ThemeType.OffSeasonHatchling,
        { IsOffSeason: true } => QuestRoomData.ThemeType.Default,
        _ => QuestRoomData.ThemeType.Season,
    };

    public bool IsChallengeMode => QuestManager.Instance is { IsChallengeCampaignHasActiveQuest: true };

    public int GetRoomIndexForSceneName(string name) => Array.FindIndex(m_rooms, room => room.sceneName == name);

    public int FindRoomIndexForName(string roomId) => Array.FindIndex(m_rooms, room => room.Id == roomId);

    public BossRoomData? GetBossRoom(string? bossName) => Array.Find(m_bossRooms, room => room.m_bossName == bossName);

    public QuestRoomData? GetQuestRoomByQuestType(QuestType type) => Array.Find(m_questRooms, room => room.questType == type);

    /// <summary>The first room whose last hatchling comes after this level; below 0 counts the level that was reached last.</summary>
    public int CalculateLastUnlockedRoomIndexFromLevel(int level)
    {
        if (level < 0)
            level = GameProgress.Instance?.LastLevelIndex ?? 0;
        return FindOrdinaryRoom(room => room.roomHatchlings is [.., var last] && last.unlockLevel > level);
    }

    /// <summary>The first room that still has somebody to invite.</summary>
    public int CalculateLastUnlockedRoomIndexFromInventory() => FindOrdinaryRoom(static room => !GameConfig.IsAllHatchlingsUnlocked(room));

    /// <summary>The first room with this, or the last one; nobody walks on into a seasonal room.</summary>
    private static int FindOrdinaryRoom(Predicate<GameConfig.RoomConfig> test)
    {
        var rooms = GameConfig.RoomConfigs ?? [];
        int count = Array.FindIndex(rooms, static room => RoomData.IsSeasonalRoomId(room.roomId));
        if (count < 0)
            count = rooms.Length;
        int found = Array.FindIndex(rooms, 0, count, test);
        return found < 0 ? Math.Max(count - 1, 0) : found;
    }
}
