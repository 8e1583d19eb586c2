using Plumora.Engine;
using Plumora.Game.Framework;
using srv;

namespace Plumora.Game.Competitions;

/// <summary>Who is ahead: the teams against each other, and the people in the player's own.</summary>
public sealed class SocialBingoLeaderboard : Component
{
    private const float TabHeight = 124;

    private bool m_isPopulated;
    private SocialBingoStatusResponse? m_socialBingoData;
    private PopupSocialBingo m_screen = null!;
    private Button m_globalTabButton = null!, m_teamTabButton = null!;
    private SBTeamLeaderboard m_teamLeaderboard = null!;
    private SBPersonalLeaderboard m_personalLeaderboard = null!;

    public enum Tab
    {
        Global = 0,
        Team = 1,
    }

    public Tab ActiveTab { get; private set; }

    public SceneObject GlobalButton => m_globalTabButton.Object;

    public SceneObject TeamButton => m_teamTabButton.Object;

    public SceneObject GlobalContent => m_teamLeaderboard.Object;

    public SceneObject TeamContent => m_personalLeaderboard.Object;

    public void OnPopulate(SocialBingoStatusResponse? status)
    {
        if (m_isPopulated || status == null)
            return;
        (m_isPopulated, m_socialBingoData) = (true, status);
        ActiveTab = Tab.Global;
        UpdateView();
    }

    public void ActivateGlobalTab() => ActivateTab(Tab.Global);

    public void ActivateTeamTab() => ActivateTab(Tab.Team);

    public void ActivateTab(Tab tab)
    {
        if (tab == ActiveTab)
            return;
        ActiveTab = tab;
        UpdateView();
        Sounds.ButtonPress();
    }

    public void UpdateView()
    {
        bool isGlobal = ActiveTab == Tab.Global;
        m_globalTabButton.Repaint(isGlobal ? "orange" : "grey");
        m_teamTabButton.Repaint(isGlobal ? "grey" : "orange");
        m_teamLeaderboard.Object.SetActive(isGlobal);
        m_personalLeaderboard.Object.SetActive(!isGlobal);
        if (isGlobal)
            m_teamLeaderboard.Populate(m_screen.Logic, m_socialBingoData);
        else
            m_personalLeaderboard.Populate(m_screen.Logic, m_socialBingoData);
    }

    internal SocialBingoLeaderboard Dress(PopupSocialBingo screen)
    {
        m_screen = screen;
        m_globalTabButton = AddTab("All teams", "TID_SB_LB_TAB_GLOBAL", 0, ActivateGlobalTab);
        m_teamTabButton = AddTab("Own team", "TID_SB_LB_TAB_TEAM", 0.5f, ActivateTeamTab);
        m_teamLeaderboard = AddBoard("Teams").Add<SBTeamLeaderboard>();
        m_personalLeaderboard = AddBoard("Teammates").Add<SBPersonalLeaderboard>();
        m_teamLeaderboard.Dress();
        m_personalLeaderboard.Dress();
        return this;
    }

    private Button AddTab(string name, string textId, float side, Action clicked) =>
        Object.AddTextButton(name, textId, clicked, "orange").Span(side, 1, side + 0.5f, 1, 8, -TabHeight, 8, 0);

    private SceneObject AddBoard(string name) => Object.AddPicture(name, "ui/panel_inner").Fill(0, 40, 0, TabHeight + 14).Object;
}
