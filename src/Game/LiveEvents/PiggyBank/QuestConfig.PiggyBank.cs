namespace Plumora.Game.Player;

public sealed partial class QuestConfig
{
    public sealed partial class MiniEventConfig
    {
        public PiggyBankConfig[]? piggyBankConfigs;
    }

    public sealed class PiggyBankConfig
    {
        public string? id;
        public int thresholdLv1WinRequire, thresholdLv2WinRequire;
        public string? thresholdLv1ProductID, thresholdLv2ProductID;
        public int goldenEggPBRequire;
        public string? goldenEggProductID;
    }
}
