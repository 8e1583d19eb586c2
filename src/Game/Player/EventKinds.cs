/*
 * Names the cases that events, missions, raid chests and battle passes choose between; each enum
 * has a member numbered 0, so a field nobody sets reads as that member, for example an unset
 * SocialMissionType as CollectMatchables.
 */
namespace Plumora.Game.Player;

public enum SocialBingoMilestoneRequirementType
{
    BingoCount = 0,
    SendHelp = 1,
    LikeLog = 2,
}

public enum RaidShopItemChestType
{
    Rare = 0,
    Epic = 1,
    Legendary = 2,
}

public enum SocialMissionType
{
    CollectMatchables = 0,
    LaunchPyrra = 1,
    LaunchVexel = 2,
    LaunchThudra = 3,
    DestroyMud = 4,
    KnockoutPig = 5,
}

public enum MicroMissionSpecialTarget
{
    Empty = 0,
    Mud = 1,
    Grass = 2,
    AnyPigs = 3,
    AnyMarbles = 4,
    AnyGoos = 5,
}

public enum BattlePassScoringRule
{
    WinLevels = 0,
}

public enum GlintGeneratorAffectedArea
{
    SeasonalEvent = 0,
    HatchlingDive = 1,
}

public enum SocialBingoLogType
{
    PlayerJoin = 0,
    PlayerReach = 1,
    TeamReach = 2,
}
