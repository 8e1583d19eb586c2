namespace srv;

public partial class MiniEventInfo
{
    public long nextFreeEntry;
    public int entryCost;
    public DreamFloor[] floors = [];
    public DreamSession? currentSession;
}
