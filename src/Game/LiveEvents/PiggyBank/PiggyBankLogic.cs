using Plumora.Game.Player;

namespace Plumora.Game.LiveEvents;

public sealed class PiggyBankLogic : EventLogic
{
    public override QuestConfig.MiniEventType Type => QuestConfig.MiniEventType.PiggyBank;

    public void UpdatePiggyBankProgress(int progress) => Info.PB_piggyBankProgress = progress;
}
