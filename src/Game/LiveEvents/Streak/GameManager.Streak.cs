using srv;

namespace Plumora.Game.App;

public sealed partial class GameManager
{
    /// <summary>What the streak gives to this attempt; none and -1 while it doesn't run.</summary>
    public StreakBenefitInfo? m_currentStreakBenefit { get; set; }

    public int CurrentStreak { get; set; } = -1;
}
