using srv;

namespace Plumora.Game.Competitions;

public sealed class SBTeamMilestones : SBMilestoneList
{
    public override string ChestSkin => "SocialBingo02";

    protected override bool IsPersonal => false;

    protected override SBMilestonesEntry[] MilestonesOf(SocialBingoStatusResponse status) => status.teamMilestonesStatus;
}
