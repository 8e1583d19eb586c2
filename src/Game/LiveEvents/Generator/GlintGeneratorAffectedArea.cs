namespace Plumora.Game.LiveEvents;

public enum GlintGeneratorAffectedArea
{
    SeasonalEvent = 0,
    HatchlingDive = 1,
}
