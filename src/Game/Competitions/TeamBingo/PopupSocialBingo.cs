using Plumora.Game.Economy;
using Plumora.Game.Framework;
using Plumora.Game.Island;
using Plumora.Game.LiveEvents;
using Plumora.Game.Player;
using srv;

namespace Plumora.Game.Competitions;

/// <summary>
/// The player's team: its news and gifts, the chests that are filled alone and together, and who is ahead. It shows what was fetched for it
/// and asks for nothing again; what is done here changes the rows.
/// </summary>
public sealed partial class PopupSocialBingo : PopupBase
{
    private SocialBingoStatusResponse? m_socialBingoData;

    public enum Tab
    {
        TeamLog = 0,
        Milestones = 1,
        Leaderboards = 2,
    }

    public Tab ActiveTab { get; private set; }

    /// <summary>That of the opening. With each status the event gets another one, and at its end none.</summary>
    internal BingoLogic? Logic { get; private set; }

    /// <summary>One chest or gift at a time, until all of it has flown home.</summary>
    internal RewardClaim Claim => field ??= new RewardClaim(this);

    public void ActivateTab(Tab tab)
    {
        if (tab == ActiveTab)
            return;
        ActiveTab = tab;
        UpdateView();
        Sounds.ButtonPress();
        DisplayFTUE();
    }

    internal void Report(string action) => GameAnalytics.SocialBingoAction(m_socialBingoData?.teamLeague?.id ?? "", Logic?.StartTime ?? 0, action, 0);

    /// <summary>Not while a chest stands open before it.</summary>
    public override void OnBackButtonPress()
    {
        if (IsOpened && !Claim.IsRunning && !PopupManager.Instance!.IsGlobalInputBlocked)
            Close();
    }

    public override void OnCloseButtonPressed() => OnBackButtonPress();

    public void PopulateTeamLog() => m_teamLogContent.OnPopulate(m_socialBingoData);

    public void PopulateMilestones() => m_milestonesContent.OnPopulate(m_socialBingoData);

    public void PopulateLeaderboard() => m_leaderboardsContent.OnPopulate(m_socialBingoData);

    public void UpdateTitle()
    {
        m_title.SetText(s_titles[(int)ActiveTab]);
        m_teamName.Object.SetActive(ActiveTab == Tab.Leaderboards);
    }

    public override void OnOverlayTapped()
    {
    }

    public override void DebugOpen()
    {
        MadeUpTeam.Schedule();
        MiniEventManager.Instance!.BingoLogic?.SetSocialBingoData(MadeUpTeam.Make(PlayerState.Current.Now()));
        Open();
    }

    protected override void UpdateView()
    {
        base.UpdateView();
        for (int i = 0; i < m_tabs.Length; i++)
            m_tabs[i].Show(i == (int)ActiveTab);
        switch (ActiveTab)
        {
            case Tab.TeamLog:
                PopulateTeamLog();
                break;
            case Tab.Milestones:
                PopulateMilestones();
                break;
            default:
                PopulateLeaderboard();
                break;
        }

        UpdateTitle();
    }

    protected override void OnEnterOpening()
    {
        ActiveTab = Tab.TeamLog;
        Logic = MiniEventManager.Instance?.BingoLogic;
        m_socialBingoData = Logic?.SocialBingoData;
        m_teamName.SetText("TID_SB_LB_TEAM_NAME", Logic?.MyTeamName ?? "");
        Report("main_screen_open");
        base.OnEnterOpening();
        PopupManager.Instance!.StatusBar.PushState();
    }

    protected override void OnEnterOpened()
    {
        base.OnEnterOpened();
        DisplayFTUE();
    }

    protected override void OnEnterClosing()
    {
        EndLesson();
        AudioWrapper.Instance.PostEvent("ui_back");
        base.OnEnterClosing();
        PopupManager.Instance!.StatusBar.PopState();
    }

    protected override void OnDestroyed()
    {
        m_touches?.Dispose();
        base.OnDestroyed();
    }
}
