namespace srv;

public partial class MiniEventInfo
{
    public bool SME_grandPrixAvailable;
    public long SME_grandPrixEndTime;
    public bool SME_grandPrixJoined;
    public string SME_grandPrixID = "";
    public int SME_grandPrixScheduleIndex;
}
