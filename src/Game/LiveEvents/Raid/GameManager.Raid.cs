using Plumora.Game.LiveEvents;

namespace Plumora.Game.App;

public sealed partial class GameManager
{
    public Board.Level? m_currentLevelRaid { get; private set; }

    public int m_currentRaidLevelIndex { get; private set; }

    public int AnalyticRaidLevelIndex { get; private set; }

    public int AnalyticRaidRepeatLevelIndex { get; private set; } = -1;

    public RaidRoomData m_raidRoom { get; set; } = new("shores/raid/road");

    public int CollectedRaidToken { get; private set; }

    public void AddRaidTokenAmount(int amount) => CollectedRaidToken += amount;

    public void ResetRaidTokenAmount() => CollectedRaidToken = 0;

    public void PrepareRaidLevelToStart(bool isSafetyNetEnabled)
    {
        if (RaidLogic.Running is not { } raid)
            return;
        CurrentGamePlayMode = GamePlayMode.Raid;
        m_currentRaidLevelIndex = raid.GetCurrentLevelIndex();
        if (raid.IsRepeatRoad)
            AnalyticRaidRepeatLevelIndex = m_currentRaidLevelIndex;
        else
            AnalyticRaidLevelIndex = m_currentRaidLevelIndex;
        m_currentLevelRaid = FindChosenLevel(raid.GetCurrentLevelName(), isSafetyNetEnabled);
        SetGameThemeData("base", BossBackground(m_currentLevelRaid) ?? m_raidRoom.m_ingameDecoName, DefaultUi);
    }
}
