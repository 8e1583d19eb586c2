namespace Plumora.Game.Player;

public sealed partial class QuestConfig
{
    public sealed partial class MicroMissionConfig
    {
        public int grandPrixFinishLine, grandPrixDuration;
        public int[]? grandPrixSchedule;
        public ServerConfig.LeaderboardTierConfig[]? grandPrixPrizeTiers;
    }
}
