using Plumora.Engine;
using Plumora.Game.Framework;
using srv;

namespace Plumora.Game.Competitions;

/// <summary>One of the things that a milestone takes.</summary>
public sealed class SBMilestoneRequirementEntryView : Component
{
    public const string LOC_BINGO_COUNT = "TID_SB_MS_MISSION_1";
    public const string LOC_SEND_HELP = "TID_SB_MS_MISSION_2";
    public const string LOC_LIKE = "TID_SB_MS_MISSION_3";

    private const float Height = 54;

    private Label m_requirementDescText = null!, m_requirementValueText = null!;
    private Picture m_progressBar = null!;

    public static SBMilestoneRequirementEntryView AddTo(SceneObject parent, int place)
    {
        var made = parent.AddBox("Line").FillTop(Height, down: place * Height);
        var line = made.Add<SBMilestoneRequirementEntryView>();
        line.m_requirementDescText = made.AddText("What", LOC_BINGO_COUNT, 32, Kit.Brown).Span(0, 0, 0.68f, 1, 4, 14, 0, 0);
        line.m_requirementDescText.Align = TextAlign.Left;
        line.m_requirementDescText.BestFit = true;
        line.m_requirementDescText.Wrap = false;
        line.m_requirementValueText = made.AddLabel("How many", "", 32, Kit.SoftBrown).Span(0.68f, 0, 1, 1, 0, 14, 4, 0);
        line.m_requirementValueText.Align = TextAlign.Right;
        line.m_requirementValueText.Wrap = false;
        made.AddPicture("Bar", "ui/bar_back").Span(0, 0, 1, 0, 0, 0, 0, -16);
        line.m_progressBar = made.AddPicture("Done", "ui/bar_fill_green").Span(0, 0, 1, 0, 2, 2, 2, -14);
        line.m_progressBar.Fill = FillDirection.LeftToRight;
        return line;
    }

    /// <summary>More than enough is shown as enough.</summary>
    public void Populate(SBMilestonesRequirement needed)
    {
        int done = Math.Min(needed.progress, needed.value);
        m_requirementDescText.SetText(needed.type switch
        {
            SocialBingoMilestoneRequirementType.SendHelp => LOC_SEND_HELP,
            SocialBingoMilestoneRequirementType.LikeLog => LOC_LIKE,
            _ => LOC_BINGO_COUNT,
        });
        m_requirementValueText.Text = StringUtils.Format("{0}/{1}", done, needed.value);
        m_progressBar.FillAmount = needed.value > 0 ? (float)done / needed.value : 1;
    }
}
