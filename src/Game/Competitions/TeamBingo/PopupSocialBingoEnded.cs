using System.Globalization;
using Plumora.Engine;
using Plumora.Game.Framework;
using srv;

namespace Plumora.Game.Competitions;

/// <summary>A bingo in teams is over: where the player ended in the team, where the team did, and what both are worth.</summary>
public sealed class PopupSocialBingoEnded : PopupCompetitionReward
{
    private const float CardWidth = 400, CardHeight = 380;

    private int m_personalRank, m_teamRank;
    private Label m_personalRankText = null!, m_teamRankText = null!;

    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupSocialBingoEnded>(static popup => popup.Dress("TID_SB_TITLE", made =>
    {
        var places = made.AddRow("Places", 40).Sized(2 * CardWidth + 40, CardHeight).Object;
        popup.m_personalRankText = AddPlace(places, "You", "icons/hatchling", "TID_SB_END_PERSONAL");
        popup.m_teamRankText = AddPlace(places, "Team", "teamBingo/team", "TID_SB_END_TEAM");
        made.AddBox("Gap").Sized(10, 16);
    }));

    public void UpdateModel(int personalRank, int teamRank, GachaGiftItem[] rewards)
    {
        (m_personalRank, m_teamRank) = (personalRank, teamRank);
        UpdateModel(rewards);
    }

    public override void DebugOpen()
    {
        UpdateModel(5, 69, Samples);
        Open();
    }

    protected override void UpdateDisplay()
    {
        m_personalRankText.Text = "#" + m_personalRank.ToString(CultureInfo.InvariantCulture);
        m_teamRankText.Text = "#" + m_teamRank.ToString(CultureInfo.InvariantCulture);
        base.UpdateDisplay();
    }

    private static Label AddPlace(SceneObject places, string name, string picture, string textId)
    {
        var card = places.AddPicture(name, "ui/panel_inner").Sized(CardWidth, CardHeight).Object;
        card.AddPicture("Picture", picture).At(0, 62).Sized(220, 190).PreserveAspect = true;
        var caption = card.AddText("Caption", textId, 42, Kit.SoftBrown).Span(0, 0, 1, 0, 24, 16, 24, -82);
        caption.BestFit = true;
        return card.AddLabel("Rank", "", 96, Kit.Cream).At(0, -58).Sized(340, 120).Outlined(Color.FromHex("A8560E"), 9);
    }
}
