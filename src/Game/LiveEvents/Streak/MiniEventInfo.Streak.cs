/*
 * Adds the streak's settings to an event, with an empty list as the default.
 */
namespace srv;

public partial class MiniEventInfo
{
    public bool isGenerousStreak;
    public StreakBenefitInfo[] streakBenefits = [];
}
