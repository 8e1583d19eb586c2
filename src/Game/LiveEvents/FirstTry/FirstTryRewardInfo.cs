namespace srv;

public class FirstTryRewardInfo
{
    public int bonusForNormalLevelPercentage;
    public int bonusForHardLevelPercentage;
    public int bonusForSuperHardLevelPercentage;
    public bool isAffectCoin;
    public bool isAffectFeather;
    public bool isAffectBingoToken;

    public FirstTryRewardInfo CloneFirstTryReward() => (FirstTryRewardInfo)MemberwiseClone();
}
