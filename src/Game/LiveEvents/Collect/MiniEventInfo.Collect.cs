using Plumora.Game.Player;

namespace srv;

public partial class MiniEventInfo
{
    public int tokenWeight;
    public int tokenValue;
    public int tokens;
    public int baseTier;
    public int baseTierAmount;
    public int bonusTier;
    public int progressStart;
    public int progressEnd;
    public QuestConfig.ChestType[] baseChestTypes = [];
    public QuestConfig.ChestType bonusChestType;
    public RewardTierResponse[] baseTierRewards = [];
    public RewardTierResponse? bonusTierRewards;
}
