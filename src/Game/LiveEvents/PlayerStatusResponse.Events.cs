namespace srv;

public partial class PlayerStatusResponse
{
    public List<MiniEventInfo> events = [];
}
