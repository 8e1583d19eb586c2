namespace srv;

public partial class MiniEventInfo
{
    public FirstTryRewardInfo? bonusPercentage;
}
