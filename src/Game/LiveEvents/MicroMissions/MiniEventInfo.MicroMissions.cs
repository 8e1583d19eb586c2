using Plumora.Game.LiveEvents;

namespace srv;

public partial class MiniEventInfo
{
    public MicroMissionInfo? currentMission;
    public int boostFactor;
    public long boostEndTime;
    public bool SME_isSocial;
    public SocialMissionType SME_missionType;
    public int SME_levelCompletionValue;
    public int SME_extremeNightmareLevelCompletionValue;
}
