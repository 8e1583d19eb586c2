namespace srv;

public partial class MiniEventInfo
{
    public int PB_thresholdLv1WinRequire;
    public int PB_thresholdLv2WinRequire;
    public string PB_thresholdLv1ProductID = "";
    public string PB_thresholdLv2ProductID = "";
    public int PB_goldenEggPBRequire;
    public string PB_goldenEggProductID = "";
    public int PB_piggyBankProgress;
    public int PB_goldenEggProgress;
    public int PB_piggyBankThresholdLv1ReachCount;
    public int PB_piggyBankThresholdLv2ReachCount;
    public int PB_piggyBankGoldenEggReachCount;
}
