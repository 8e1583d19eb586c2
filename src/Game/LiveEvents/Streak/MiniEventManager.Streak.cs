/*
 * Gives the streak's logic, and whether its event runs, without naming types.
 */
using Plumora.Game.Player;

namespace Plumora.Game.LiveEvents;

public sealed partial class MiniEventManager
{
    public bool IsStreakRunning => IsEventRunning(QuestConfig.MiniEventType.Streak);

    public StreakLogic? StreakLogic => Logic<StreakLogic>();
}
