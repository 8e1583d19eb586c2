using Plumora.Game.Competitions;

namespace Plumora.Game.Player;

public sealed partial class GameConfig
{
    public static int LeaguesEnabledAtLevel => MasterConfig.leaguesEnabledAtLevel;

    public static int CalculateOutfitLevelWinCampaignTokens(IEnumerable<InventoryItemBase> outfits) =>
        LeagueCycleManager.Instance is { IsLeaguesUIActive: true } ? CalculateOutfitLevelWinCoins(outfits) : 0;

    public sealed partial class MasterConfigurationData
    {
        public int leaguesEnabledAtLevel = 15;
    }
}
