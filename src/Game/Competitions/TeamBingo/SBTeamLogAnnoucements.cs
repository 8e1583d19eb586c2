using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Hatchlings;
using srv;

namespace Plumora.Game.Competitions;

/// <summary>The team's news, the newest at the end.</summary>
public sealed class SBTeamLogAnnoucements : Component, IListSource
{
    private readonly SeedNames m_listPlayerName = new();
    private readonly List<SBTeamLogAnnoucementData> m_scrollData = [];

    private RecyclingList m_list = null!;
    private PopupSocialBingo m_screen = null!;

    public void Populate(SocialBingoStatusResponse? status)
    {
        m_scrollData.Clear();
        foreach (var (index, entry) in (status?.teamLog ?? []).Index())
        {
            m_scrollData.Add(new SBTeamLogAnnoucementData
            {
                logIndex = index, annoucementText = GetAnnoucementText(entry, HatchlingNameManager.Instance), isYourLog = entry.isYourLog, isLiked = entry.isLiked,
            });
        }

        m_list.ReloadData();
        m_list.ScrollPosition = float.MaxValue;
    }

    public string GetAnnoucementText(SBTeamLog entry, IProfileNameManager? names)
    {
        // Milestones are counted from 1 for people.
        int target = entry.target + 1;
        return (entry.type, entry.isYourLog) switch
        {
            (SocialBingoLogType.PlayerJoin, true) => Localizer.Localize("TID_SB_TL_AN_JOIN_SELF"),
            (SocialBingoLogType.PlayerJoin, false) => StringUtils.Format(Localizer.Localize("TID_SB_TL_AN_JOIN"), m_listPlayerName.GetPlayerName(entry.ownerNameSeed, names)),
            (SocialBingoLogType.PlayerReach, true) => StringUtils.Format(Localizer.Localize("TID_SB_TL_AN_MILESTONES_PERSONAL_SELF"), target),
            (SocialBingoLogType.PlayerReach, false) => StringUtils.Format(Localizer.Localize("TID_SB_TL_AN_MILESTONES_PERSONAL"), m_listPlayerName.GetPlayerName(entry.ownerNameSeed, names), target),
            (SocialBingoLogType.TeamReach, false) => StringUtils.Format(Localizer.Localize("TID_SB_TL_AN_MILESTONES_TEAM"), target),
            _ => "",
        };
    }

    int IListSource.GetNumberOfCells(RecyclingList list) => m_scrollData.Count;

    float IListSource.GetCellViewSize(RecyclingList list, int dataIndex) => SBTeamLogAnnoucementEntry.Height;

    CellView IListSource.GetCellView(RecyclingList list, int dataIndex)
    {
        var row = m_scrollData[dataIndex];
        var view = list.TakeCell<SBTeamLogAnnoucementEntry>(row.isYourLog ? SBTeamLogAnnoucementEntry.OwnTemplate : SBTeamLogAnnoucementEntry.OtherTemplate);
        view.Populate(row, m_screen);
        return view;
    }

    internal SBTeamLogAnnoucements Dress(PopupSocialBingo screen)
    {
        m_screen = screen;
        m_list = Object.AddList("Rows", padding: new Vector4(0, 8, 0, 8));
        m_list.Rect.Object.Fill(10, 12, 10, 12);
        m_list.Source = this;
        return this;
    }
}
