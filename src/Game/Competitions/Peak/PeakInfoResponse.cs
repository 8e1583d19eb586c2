namespace srv;

public class PeakInfoResponse
{
    public string id = "";
    public string groupId = "";
    public int rank;
    public long endTime;
    public bool isLeaderboardReady;
    public string[] levelNames = [];
    public int currentLevelIndex;
}
