namespace Plumora.Game.Hatchlings;

public sealed partial class HatchlingBT
{
    /// <summary>Longer than any line takes: whoever is silent for so long was interrupted.</summary>
    private const float LongestSilence = 5;

    /// <summary>It tells of a room that is new to the player, or is about to.</summary>
    public bool IsTellingOfRoom =>
        m_needShowRoomIntro || m_speechMonologue is { IsFinished: false } monologue && World.Time.Time - monologue.m_lastTime < LongestSilence;
}
