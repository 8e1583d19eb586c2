using srv;

namespace Plumora.Game.App;

public sealed partial class GameManager
{
    /// <summary>None and -1 while the event doesn't run.</summary>
    public SuperStreakBenefitInfo? CurrentSuperStreakBenefit { get; set; }

    public int CurrentSuperStreak { get; set; } = -1;

    /// <summary>The last win has reached a milestone whose reward waits.</summary>
    public bool CanGetSuperStreakOTR { get; set; }
}
