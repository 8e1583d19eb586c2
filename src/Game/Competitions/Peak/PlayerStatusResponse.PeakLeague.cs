namespace srv;

public partial class PlayerStatusResponse
{
    public PeakInfoResponse? peakInfo;
}
