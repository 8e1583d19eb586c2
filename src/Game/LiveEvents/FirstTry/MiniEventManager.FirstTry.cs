using Plumora.Game.Player;

namespace Plumora.Game.LiveEvents;

public sealed partial class MiniEventManager
{
    public bool IsFirstTryRewardRunning => IsEventRunning(QuestConfig.MiniEventType.BonusFirstTry);

    public FirstTryRewardLogic? FirstTryRewardLogic => Logic<FirstTryRewardLogic>();
}
