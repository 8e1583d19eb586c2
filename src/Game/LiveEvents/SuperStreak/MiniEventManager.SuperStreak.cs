using Plumora.Game.Player;

namespace Plumora.Game.LiveEvents;

public sealed partial class MiniEventManager
{
    public bool IsSuperStreakRunning => IsEventRunning(QuestConfig.MiniEventType.SuperStreak);

    public SuperStreakLogic? SuperStreakLogic => Logic<SuperStreakLogic>();
}
