namespace Plumora.Game.Economy;

public sealed partial class OfferConfig
{
    /// <summary>Moments of play that can bring up an offer.</summary>
    public enum TriggerPoint
    {
        CompleteAnyLevel = 100,
        CompleteSpecificLevel = 101,
        CompleteSpecificLevelName = 102,
        LevelsFailed = 200,
        GemThresholdReached = 201,
        OutOfLives = 202,
    }

    public static void UpdateTriggerPoint(TriggerPoint point)
    {
    }
}
