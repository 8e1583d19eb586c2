using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Competitions;

public abstract partial class PopupLeaderboard
{
    private const float PanelWidth = 1060;
    private const float PanelHeight = 1600;
    private const float HeadHeight = 300;

    private LeaderboardList m_list = null!;
    private SceneObject m_loadingIndicator = null!;
    private Button m_closeButton = null!;

    /// <summary>Above the list: what competition this is.</summary>
    protected SceneObject Head { get; private set; } = null!;

    /// <summary>On the ribbon.</summary>
    protected Label Title { get; private set; } = null!;

    protected void Dress(string titleId, string pointsIcon)
    {
        m_customSounds = true;
        m_hideStatusBar = true;
        this.ComesFromBelow();
        var made = Object.Sized(PanelWidth, PanelHeight).At(0, -50);
        made.AddPanel();
        Head = made.AddBox("Head").FillTop(HeadHeight, 50, 110);
        var back = made.AddPicture("Inset", "ui/panel_inner").Fill(44, 70, 44, HeadHeight + 116).Object;
        m_list = LeaderboardList.AddTo(back, pointsIcon);
        m_list.Rect.Object.Fill(12, 14, 12, 14);
        m_loadingIndicator = back.AddPicture("Loading", "ui/spinner").Sized(180, 180).Hidden().Object;
        m_loadingIndicator.Add(new Spin { DegreesPerSecond = -400, Step = 45 });
        Title = made.AddTitle(titleId, 760);
        m_closeButton = made.AddCloseButton(OnLeagueClosePressed);
    }
}
