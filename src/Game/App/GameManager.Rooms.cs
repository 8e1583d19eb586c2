using Plumora.Game.Island;
using Plumora.Game.Player;
using Plumora.Game.Quests;

namespace Plumora.Game.App;

/// <summary>How far the player has come on the island.</summary>
public sealed partial class GameManager
{
    private RoomData[]? m_roomData;

    public RoomData[] m_rooms
    {
        get => m_roomData ??= [.. (GameConfig.RoomConfigs ?? []).Select(room => new RoomData(room.roomId ?? ""))];
        set => m_roomData = value;
    }

    /// <summary>The quest being played, or none.</summary>
    public CompleteLevelsQuest? CurrentQuest { get; set; }

    /// <summary>Whether the quest level being played may still give its reward; the level's own flow knows.</summary>
    public Func<bool> CanQuestLevelBeRewarded { get; set; } = () => true;

    public bool IsChallengeMode => QuestManager.Instance is { IsChallengeCampaignHasActiveQuest: true };

    /// <summary>The room that the player is in.</summary>
    public int RoomIndex
    {
        get;
        set => field = Math.Clamp(value, 0, Math.Max(0, m_rooms.Length - 1));
    }

    public bool HasCameFromStartScreen { get; set; }

    /// <summary>The first room whose last hatchling comes after this level; below 0 counts the level that was reached last.</summary>
    public int CalculateLastUnlockedRoomIndexFromLevel(int level)
    {
        if (level < 0)
            level = GameProgress.Instance?.LastLevelIndex ?? 0;
        var rooms = GameConfig.RoomConfigs ?? [];
        int found = Array.FindIndex(rooms, room => RoomData.IsSeasonalRoomId(room.roomId) || (room.roomHatchlings ?? []).Any(hatchling => hatchling.unlockLevel > level));
        return found < 0 ? Math.Max(rooms.Length - 1, 0) : found;
    }

    /// <summary>The first room that still has somebody to invite; seasonal rooms don't count.</summary>
    public int CalculateLastUnlockedRoomIndexFromInventory()
    {
        var rooms = GameConfig.RoomConfigs ?? [];
        int count = Array.FindIndex(rooms, room => RoomData.IsSeasonalRoomId(room.roomId));
        if (count < 0)
            count = rooms.Length;
        for (int i = 0; i < count; i++)
        {
            if (!GameConfig.IsAllHatchlingsUnlocked(rooms[i]))
                return i;
        }

        return Math.Max(count - 1, 0);
    }
}
