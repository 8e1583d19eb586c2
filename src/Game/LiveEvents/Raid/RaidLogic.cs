using Plumora.Game.Player;

namespace Plumora.Game.LiveEvents;

public sealed class RaidLogic : EventLogic
{
    public override QuestConfig.MiniEventType Type => QuestConfig.MiniEventType.RaidEvent;

    /// <summary>The main road is behind the player.</summary>
    public bool IsRepeatRoad => Info.raidLevelIndex >= Info.raidLevelPools.Length;

    public int GetCurrentLevelIndex() => IsRepeatRoad ? Info.raidRepeatLevelIndex : Info.raidLevelIndex;

    public string GetCurrentLevelName() =>
        (IsRepeatRoad ? Info.raidRepeatLevelPools : Info.raidLevelPools) is { Length: > 0 } road ? road[GetCurrentLevelIndex() < road.Length ? GetCurrentLevelIndex() : 0] : "";

    public void SetLevelIndex(int index) => Info.raidLevelIndex = index;

    public void SetBonusLevelIndex(int index) => Info.raidRepeatLevelIndex = index;

    public void AddRaidToken(int amount) => Info.raidTokenInventory += amount;
}
