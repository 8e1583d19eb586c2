using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Competitions;

public sealed partial class PopupSocialBingo
{
    private const float PanelWidth = 1080, PanelHeight = 1730;
    private const float Margin = 40;
    private const float TabsTop = 108, TabHeight = 150;

    private static readonly string[] s_titles = ["TID_SB_TEAM_LOG", "TID_SB_MILESTONES", "TID_SB_LEADERBOARDS"];
    private static readonly string[] s_icons = ["teamBingo/news", "teamBingo/milestones", "icons/trophy"];

    private readonly TabButton[] m_tabs = new TabButton[s_titles.Length];

    private Label m_title = null!, m_teamName = null!;
    private SceneObject m_ftueOverlay = null!;
    private SocialBingoTeamLog m_teamLogContent = null!;
    private SocialBingoMilestones m_milestonesContent = null!;
    private SocialBingoLeaderboard m_leaderboardsContent = null!;

    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupSocialBingo>(static popup =>
    {
        popup.m_hideStatusBar = true;
        popup.ComesFromBelow();
        popup.m_roomAbove = 130;
        var made = popup.Object.Sized(PanelWidth, PanelHeight).At(0, -50);
        made.AddPanel();
        var sheet = made.AddPicture("Sheet", "ui/panel_inner", Color.FromHex("FFF6E6")).Fill(Margin, 50, Margin, TabsTop + TabHeight - 8).Object;
        popup.m_teamLogContent = AddRoot(sheet, "Team log").Add<SocialBingoTeamLog>().Dress(popup);
        popup.m_milestonesContent = AddRoot(sheet, "Milestones").Add<SocialBingoMilestones>().Dress(popup);
        popup.m_leaderboardsContent = AddRoot(sheet, "Leaderboards").Add<SocialBingoLeaderboard>().Dress(popup);
        SceneObject[] roots = [popup.m_teamLogContent.Object, popup.m_milestonesContent.Object, popup.m_leaderboardsContent.Object];
        float width = (PanelWidth - 2 * Margin - 40) / s_titles.Length;
        for (int i = 0; i < s_titles.Length; i++)
        {
            var tab = (Tab)i;
            popup.m_tabs[i] = new TabButton(made, s_icons[i], s_titles[i], roots[i], width, () => popup.ActivateTab(tab));
            popup.m_tabs[i].Object.Anchor(0.5f, 1).Pivot(0.5f, 1).At((i - 1) * (width + 6), -TabsTop);
        }

        popup.m_teamName = made.AddLabel("Team", "", 44, Kit.Cream).Anchor(0.5f, 0).At(0, 76).Sized(700, 66).Outlined(Kit.Brown, 7);
        popup.m_title = made.AddTitle(s_titles[0], 700);
        made.AddButton("Info", "ui/button_round", popup.OnClickInfo).Anchor(0, 1).At(40, -34).Sized(96, 102).Content!.Object.AddPicture("Icon", "icons/info").Sized(58, 58).At(0, 4);
        made.AddCloseButton(popup.OnCloseButtonPressed);
        popup.m_ftueOverlay = made.AddCover("Lesson", 0.62f);
    });

    private SceneObject LeaderboardButton => m_tabs[(int)Tab.Leaderboards].Object;

    private static SceneObject AddRoot(SceneObject sheet, string name) => sheet.AddBox(name).Fill(18, 22, 18, 26);

    /// <summary>The one that is open is a part of the sheet below it: its picture grows, and its name appears.</summary>
    private sealed class TabButton
    {
        private const float ActiveIconScale = 1.3f, IconSide = 84;

        private readonly Button m_button;
        private readonly Picture m_icon;
        private readonly Label m_name;
        private readonly SceneObject m_root;

        public TabButton(SceneObject made, string icon, string textId, SceneObject root, float width, Action clicked)
        {
            m_root = root;
            m_button = made.AddButton(textId, "ui/tab_off", clicked).Sized(width, TabHeight);
            m_icon = m_button.Content!.Object.AddPicture("Icon", icon).Sized(IconSide, IconSide);
            m_icon.PreserveAspect = true;
            m_name = m_button.Content.Object.AddText("Name", textId, 34, Kit.Brown).Span(0, 0, 1, 0, 14, 4, 14, -46);
            m_name.BestFit = true;
            m_name.Wrap = false;
        }

        public SceneObject Object => m_button.Object;

        public void Show(bool isActive)
        {
            m_root.SetActive(isActive);
            m_button.Wear(isActive ? "ui/tab_on" : "ui/tab_off");
            m_name.Object.SetActive(isActive);
            m_icon.Transform.SetScale(isActive ? ActiveIconScale : 1);
            m_icon.At(0, isActive ? 18 : 0);
        }
    }
}
