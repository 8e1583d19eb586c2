namespace srv;

public partial class MiniEventInfo
{
    public int CP_competitionDuration;
    public int CP_pointPerBird;
    public bool CP_competitionJoined;
    public string CP_competitionID = "";
}
