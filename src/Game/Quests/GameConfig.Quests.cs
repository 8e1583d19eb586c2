using Plumora.Game.App;
using Plumora.Game.Quests;

namespace Plumora.Game.Player;

public sealed partial class GameConfig
{
    public static int CampaignEnabledAtLevel => MasterConfig.campaignEnabledAtLevel;
    public static string AutoPlayCampaignLevels => MasterConfig.autoPlayCampaignLevels;

    public static bool CurrentLevelGivesCampaignTokens()
    {
        if (QuestManager.Instance is not { IsChallengeCampaignHasActiveQuest: true } || GameManager.Instance?.CurrentQuest is not { } quest)
            return false;
        return quest.questType != QuestType.SingleLifeLevels || GameManager.Instance.CanQuestLevelBeRewarded();
    }

    public static int CalculateLevelWinCampaignTokens(int remainingTurns, int remainingBirds)
    {
        if (!CurrentLevelGivesCampaignTokens())
            return 0;
        int coins = CalculateLevelWinCoins(remainingTurns, remainingBirds);
        if (coins % 10 == 5)
            coins++;
        return (int)MathF.Round(coins / 10f, MidpointRounding.ToEven);
    }

    public sealed class DigMoreConfig
    {
        public int[]? costs;
        public bool availableAfterKeyFound;
        public bool resetAfterKeyFound;

        public bool IsValid() => costs is { Length: > 0 };
    }

    public sealed class CampaignParamsConfig
    {
        public string? campaignId;
        public bool disableDigMoreForThisCampaign;
    }

    public sealed partial class MasterConfigurationData
    {
        public int campaignEnabledAtLevel = 15;
        public string autoPlayCampaignLevels = "";
        public DigMoreConfig? digMoreConfig;
        public CampaignParamsConfig[]? campaigns;
    }
}
