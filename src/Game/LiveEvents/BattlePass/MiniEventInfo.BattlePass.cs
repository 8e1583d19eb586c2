using Plumora.Game.LiveEvents;

namespace srv;

public partial class MiniEventInfo
{
    public int progress;
    public int milestone;
    public string premiumProductId = "";
    public string outOfMovesPremiumProductId = "";
    public BattlePassScoringRule scoringRule;
    public bool premiumUnlocked;
    public BattlePassMilestoneRewardInfo[] milestoneRewards = [];
    public BattlePassRepeatMilestoneRewardInfo? repeatRewards;
    public bool[] milestoneFreeRewardsClaimed = [];
    public bool[] milestonePremiumRewardsClaimed = [];
    public int repeatRewardsUnclaimed;
    public int SBP_midSeasonTokenDoublerStart;
    public int SBP_midSeasonTokenDoublerDuration;
    public bool SBP_claimedFreeTokenDoubler;
    public long SBP_tokenDoublerEndTime;

    /// <summary>It is the Lantern Pass.</summary>
    public bool isThemed;
}
