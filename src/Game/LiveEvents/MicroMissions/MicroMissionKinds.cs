namespace Plumora.Game.LiveEvents;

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
