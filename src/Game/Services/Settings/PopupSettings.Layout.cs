using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.Services;

public sealed partial class PopupSettings
{
    private const float RowWidth = 820, HalfWidth = 394;

    private readonly List<IProfilePanel> m_profilePanels = [];
    private readonly Button[] m_tabButtons = new Button[s_tabs.Length];
    private SceneObject m_settingsTabRoot = null!;
    private SceneObject m_newsfeedTabRoot = null!;
    private SceneObject m_newsFeedLoadingRoot = null!;
    private SceneObject m_loadingSpinner = null!;
    private SceneObject m_tabs = null!;
    private SceneObject m_newsBadge = null!;
    private Label m_newsBadgeCounter = null!;
    private Label m_titleTextLocale = null!;
    private Label m_customerIdText = null!;
    private RoundSwitch m_music = null!, m_sfx = null!, m_quickHints = null!;
    private Button m_facebookConnectButton = null!;
    private Button m_facebookDisconnectButton = null!;
    private Button m_supportButton = null!;
    private Button m_creditsButton = null!;
    private Button m_tcfButton = null!;

    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupSettings>(popup =>
    {
        popup.ComesFromBelow();
        var made = popup.Object.DressPopup(980, spacing: 0, bottom: 60);
        made.AddPerchedBird("vexel", -404, "IDLE_1");
        popup.AddTabs(made);

        var page = made.AddColumn("Settings", 26);
        page.FitHeight = true;
        popup.m_settingsTabRoot = page.Sized(RowWidth, 400).Object;
        popup.AddSettings(popup.m_settingsTabRoot);

        popup.m_newsfeedTabRoot = made.AddBox("News").Sized(RowWidth, 1240);
        popup.m_newsFeedLoadingRoot = AddSpinner(popup.m_newsfeedTabRoot);
        popup.m_loadingSpinner = AddSpinner(made);
        popup.m_loadingSpinner.Add<LayoutElement>().Ignored = true;
        made.AddCloseButton(popup.OnCloseButtonPressed);
        popup.m_titleTextLocale = made.AddTitle("TID_TITLE_SETTINGS");
    });

    private void AddTabs(SceneObject made)
    {
        m_tabs = made.AddRow("Tabs", 8).Anchor(0.5f, 1).Pivot(0.5f, 0).At(30, 84).Sized(760, 130).Object;
        m_tabs.Add<LayoutElement>().Ignored = true;
        m_tabs.SiblingIndex = 0;
        for (int i = 0; i < s_tabs.Length; i++)
        {
            var tab = (Tab)i;
            m_tabButtons[i] = m_tabs.AddButton(tab.ToString(), "ui/tab_off", () => ActivateTab(tab)).Sized(170, 130);
            m_tabButtons[i].Content!.Object.AddPicture("Icon", s_tabs[i].Icon).At(0, 4).Sized(86, 86);
        }

        var badge = m_tabButtons[(int)Tab.Newsfeed].Object.AddPicture("Badge", "ui/badge").Anchor(1, 1).At(-16, -12).Sized(66, 63);
        m_newsBadge = badge.Object;
        m_newsBadgeCounter = m_newsBadge.AddLabel("Count", "", 40).Fill(6, 8, 6, 4);
        m_newsBadgeCounter.BestFit = true;
    }

    private void AddSettings(SceneObject page)
    {
        var switches = page.AddRow("Switches", 60).Sized(RowWidth, 222).Object;
        m_music = RoundSwitch.Add(switches, "icons/music", "icons/music_off", "TID_SETTINGS_MUSIC", OnMusicTapped);
        m_sfx = RoundSwitch.Add(switches, "icons/sound", "icons/sound_off", "TID_SETTINGS_SOUND", OnSoundTapped);
        m_quickHints = RoundSwitch.Add(switches, "services/hints", "services/hints_off", "TID_SETTINGS_HINTS", OnQuickHintsTapped);
        foreach (var feature in Features.Of<IHasProfilePanel>())
            m_profilePanels.Add(feature.AddTo(page));

        m_facebookConnectButton = page.AddIconButton("Connect", "services/people", "TID_SETTINGS_CONNECT", OnConnectButtonPressed, "green", 700);
        m_facebookDisconnectButton = page.AddIconButton("Disconnect", "services/out", "TID_SETTINGS_DISCONNECT", OnFacebookTapped, "orange", 700);

        var more = page.AddGrid("More", HalfWidth, 112, RowWidth - 2 * HalfWidth);
        more.Columns = 2;
        more.FitHeight = true;
        var list = more.Sized(RowWidth, 112).Object;
        list.AddSmallButton("Privacy", "TID_SETTINGS_PRIVACY", OnPrivacyPolicyTapped, width: HalfWidth);
        list.AddSmallButton("Licence", "TID_SETTINGS_LICENCE", OnEulaTapped, width: HalfWidth);
        list.AddSmallButton("Rights", "TID_SETTINGS_RIGHTS", OnPlayerRightsTapped, width: HalfWidth);
        list.AddSmallButton("Erase", "TID_SETTINGS_ERASE", OnEraseDataTapped, width: HalfWidth);
        m_tcfButton = list.AddSmallButton("Ads", "TID_SETTINGS_ADS", OnTCFTapped, width: HalfWidth);
        m_creditsButton = list.AddSmallButton("Credits", "TID_SETTINGS_CREDITS", OnCreditsTapped, width: HalfWidth);
        m_supportButton = list.AddSmallButton("Support", "TID_SETTINGS_SUPPORT", OnSupportTapped, width: HalfWidth);
        m_customerIdText = page.AddLabel("Customer", "", 32, Kit.SoftBrown).Sized(RowWidth, 40).GrowingDown();
    }

    private static SceneObject AddSpinner(SceneObject parent)
    {
        var spinner = parent.AddPicture("Loading", "ui/spinner").Sized(180, 180);
        spinner.Object.Add(new Spin { DegreesPerSecond = -400, Step = 45 });
        return spinner.Hidden().Object;
    }

    private void ShowSwitches()
    {
        m_music.Show(GameProgress.MusicEnabled);
        m_sfx.Show(GameProgress.SoundEnabled);
        m_quickHints.Show(GameProgress.QuickHintsEnabled);
    }
}
