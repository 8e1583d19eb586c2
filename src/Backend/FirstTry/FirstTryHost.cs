using Plumora.Backend.Events;
using Plumora.Backend.Players;
using Plumora.Game.Player;
using srv;

namespace Plumora.Backend.FirstTry;

/// <summary>Says how much more a level pays that is won on the first try; the game books it with the win.</summary>
internal sealed class FirstTryHost : EventHost<FirstTryHost.Kept>
{
    protected override QuestConfig.MiniEventType Type => QuestConfig.MiniEventType.BonusFirstTry;

    protected override void Begin(Visit visit, Kept kept, MiniEventInfo info)
    {
        if (visit.Settings.Events.eventConfig?.firstTryRewardConfigs is not [{ bonusPercentage: { } bonus }, ..])
            return;
        info.bonusPercentage = new FirstTryRewardInfo
        {
            bonusForNormalLevelPercentage = bonus.bonusForNormalLevelPercentage,
            bonusForHardLevelPercentage = bonus.bonusForHardLevelPercentage,
            bonusForSuperHardLevelPercentage = bonus.bonusForSuperHardLevelPercentage,
            isAffectCoin = bonus.isAffectCoin,
            isAffectFeather = bonus.isAffectFeather,
            isAffectBingoToken = bonus.isAffectBingoToken,
        };
    }

    internal sealed class Kept : KeptEvent;
}
