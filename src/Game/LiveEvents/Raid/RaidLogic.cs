using Plumora.Game.Player;

namespace Plumora.Game.LiveEvents;

public sealed class RaidLogic : EventLogic, IEventLogic
{
    public static QuestConfig.MiniEventType Type => QuestConfig.MiniEventType.RaidEvent;

    public void SetLevelIndex(int index) => Info.raidLevelIndex = index;

    public void SetBonusLevelIndex(int index) => Info.raidRepeatLevelIndex = index;

    public void AddRaidToken(int amount) => Info.raidTokenInventory += amount;
}
