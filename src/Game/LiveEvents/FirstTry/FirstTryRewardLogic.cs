using Plumora.Board;
using Plumora.Game.Level;
using Plumora.Game.Player;
using srv;

namespace Plumora.Game.LiveEvents;

/// <summary>Levels won on the first try bring more, and hard ones most.</summary>
public sealed class FirstTryRewardLogic : EventLogic
{
    public static FirstTryRewardLogic? Running => MiniEventManager.Running<FirstTryRewardLogic>();

    public override QuestConfig.MiniEventType Type => QuestConfig.MiniEventType.BonusFirstTry;

    public override void MakeUp() => MadeUpEvents.Run(new MiniEventInfo
    {
        type = Type, bonusPercentage = new FirstTryRewardInfo { isAffectCoin = true, bonusForNormalLevelPercentage = 50, bonusForHardLevelPercentage = 100, bonusForSuperHardLevelPercentage = 150 },
    });

    public FirstTryRewardInfo? GetRewardInfo => Info.bonusPercentage;

    public static int GetPercentage(FirstTryRewardInfo bonus, LevelDifficultyGroups difficulty) => difficulty switch
    {
        LevelDifficultyGroups.Nightmare => bonus.bonusForSuperHardLevelPercentage,
        LevelDifficultyGroups.Extreme => bonus.bonusForHardLevelPercentage,
        _ => bonus.bonusForNormalLevelPercentage,
    };

    /// <summary>Raises what the level pays, each amount by whole pieces.</summary>
    public void Pay(LevelPayout payout, LevelDifficultyGroups difficulty, bool hasFeathers)
    {
        if (GetRewardInfo is not { } bonus)
            return;
        int percentage = GetPercentage(bonus, difficulty);
        payout.isFirstTry = true;
        payout.firstTryRewardInfo = bonus;
        if (bonus.isAffectCoin)
            payout.bonusCoin = Share(payout.levelCoins + payout.outfitCoins);
        if (bonus.isAffectFeather && hasFeathers)
            payout.bonusFeather = Share(payout.leagueScore + payout.outfitCampaignTokens);
        if (bonus.isAffectBingoToken && payout.tokens.Find(static tokens => tokens.Name == BingoFeature.Tokens) is { } shells)
            shells.Bonus = Share(shells.Amount);

        int Share(int amount) => (int)((long)amount * percentage / 100);
    }
}
