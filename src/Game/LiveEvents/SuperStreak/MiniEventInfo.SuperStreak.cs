namespace srv;

public partial class MiniEventInfo
{
    public SuperStreakBenefitInfo[] streakRewards = [];
    public SuperStreakBenefitInfo? streakRewardsRepeat;
    public int currentProgress;
    public int maxProgress;
    public int lifetimeMaxProgress;
    public bool isSocial;
    public SSLeaderboardInfo? leaderboardInfo;
}
