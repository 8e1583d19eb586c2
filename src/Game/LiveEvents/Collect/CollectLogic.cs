using Plumora.Game.Player;

namespace Plumora.Game.LiveEvents;

/// <summary>Sand from the board builds a castle.</summary>
public sealed partial class CollectLogic : EventLogic
{
    public override QuestConfig.MiniEventType Type => QuestConfig.MiniEventType.Collect;

    public override bool IsActive => Info.tokens > 0;
}
