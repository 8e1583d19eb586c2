using Plumora.Engine;
using srv;

namespace Plumora.Game.Competitions;

/// <summary>What happens in the team, and the gifts that its people send each other.</summary>
public sealed class SocialBingoTeamLog : Component
{
    private const float GiftsHeight = 730, Gap = 18;

    private bool m_isPopulated;
    private SBTeamLogAnnoucements m_teamLogAnnoucements = null!;
    private SBTeamLogSendAndReceiveGift m_SendAndReceiveGifts = null!;

    public SceneObject AnnouncementArea => m_teamLogAnnoucements.Object;

    public SceneObject GiftArea => m_SendAndReceiveGifts.Object;

    /// <summary>Later ones change nothing: what was done here meanwhile stays.</summary>
    public void OnPopulate(SocialBingoStatusResponse? status)
    {
        if (m_isPopulated || status == null)
            return;
        m_isPopulated = true;
        m_teamLogAnnoucements.Populate(status);
        m_SendAndReceiveGifts.Populate(status);
    }

    internal SocialBingoTeamLog Dress(PopupSocialBingo screen)
    {
        // Whoever speaks of one of them stands before the other: each is told from the side that is further away.
        m_teamLogAnnoucements = Object.AddPicture("News", "ui/panel_inner").Pivot(0.5f, 0.64f).Fill(0, GiftsHeight + Gap, 0, 0).Object.Add<SBTeamLogAnnoucements>().Dress(screen);
        m_SendAndReceiveGifts = Object.AddPicture("Gifts", "ui/panel_inner").Pivot(0.5f, 0.34f).Span(0, 0, 1, 0, 0, 0, 0, -GiftsHeight).Object.Add<SBTeamLogSendAndReceiveGift>().Dress(screen);
        return this;
    }
}
