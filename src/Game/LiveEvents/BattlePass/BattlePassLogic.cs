using Plumora.Game.Player;

namespace Plumora.Game.LiveEvents;

/// <summary>The pass whose levels pay twice for those who bought it.</summary>
public sealed partial class BattlePassLogic : EventLogic
{
    public override QuestConfig.MiniEventType Type => QuestConfig.MiniEventType.BattlePass;

    public override bool IsDroppedByStatus => true;

    public bool PremiumUnlocked => false;

    /// <summary>Sold to who has no moves left; empty for none.</summary>
    public string OutOfMovesPremiumProductId => Info.outOfMovesPremiumProductId;
}
