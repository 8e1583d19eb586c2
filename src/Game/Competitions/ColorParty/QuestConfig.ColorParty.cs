namespace Plumora.Game.Player;

public sealed partial class QuestConfig
{
    public sealed partial class MiniEventConfig
    {
        public ColorPartyConfig[]? colorPartyConfigs;
    }

    public sealed class ColorPartyConfig
    {
        public string? id;
        public int competitionDuration, competitorNumber, pointPerBird;
        public ServerConfig.LeaderboardTierConfig[]? prizeTiers;
    }
}
