using Plumora.Game.Player;

namespace Plumora.Game.LiveEvents;

/// <summary>Levels won on the first try bring more.</summary>
public sealed partial class FirstTryRewardLogic : EventLogic
{
    public override QuestConfig.MiniEventType Type => QuestConfig.MiniEventType.BonusFirstTry;
}
