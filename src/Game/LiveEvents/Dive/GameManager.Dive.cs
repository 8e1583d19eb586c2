/*
 * Readies the game for the next dive level, taking level and index from the dive's record and the
 * scenery from a room.
 */
using Plumora.Game.LiveEvents;

namespace Plumora.Game.App;

public sealed partial class GameManager
{
    private const int DiveRoom = 11;

    public Board.Level? m_currentLevelHatchlingDive { get; private set; }

    public int m_currentDiveLevelIndex { get; private set; }

    /// <summary>Before the last win.</summary>
    public int LastHatchlingDiveProgress { get; set; }

    public void PrepareDiveLevelToStart(bool isSafetyNetEnabled)
    {
        // Without a running dive nothing changes, not even the play mode.
        if (HatchlingDiveManager.Instance is not { IsHatchlingDiveRunning: true, Data: { } dive })
            return;
        CurrentGamePlayMode = GamePlayMode.Dive;
        m_currentDiveLevelIndex = dive.progress;
        // GetLevelName would index at -1 in an empty list, so the length is checked first.
        if (dive.levelNames.Length > 0 && dive.GetLevelName() is { Length: > 0 } name)
            m_currentLevelHatchlingDive = FindChosenLevel(name, isSafetyNetEnabled);
        if (m_rooms is { Length: > 0 } rooms)
        {
            // With fewer than 12 rooms the last one serves.
            var room = rooms[Math.Min(DiveRoom, rooms.Length - 1)];
            SetGameThemeData(room.Id, room.m_ingameDecoName, room.m_ingameUIName);
        }
    }
}
