using srv;

namespace Plumora.Game.Competitions;

public sealed class SBPersonalMilestones : SBMilestoneList
{
    public override string ChestSkin => "SocialBingo01";

    protected override bool IsPersonal => true;

    protected override SBMilestonesEntry[] MilestonesOf(SocialBingoStatusResponse status) => status.personalMilestonesStatus;
}
