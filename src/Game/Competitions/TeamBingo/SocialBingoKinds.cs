namespace Plumora.Game.Competitions;

public enum SocialBingoMilestoneRequirementType
{
    BingoCount = 0,
    SendHelp = 1,
    LikeLog = 2,
}

public enum SocialBingoLogType
{
    PlayerJoin = 0,
    PlayerReach = 1,
    TeamReach = 2,
}
