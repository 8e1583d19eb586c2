using System.Collections;
using System.Globalization;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Services;

/// <summary>The tabs. Each of the three pages of news is a place of its own among the adverts.</summary>
public sealed partial class PopupSettings
{
    private static readonly (string? Placement, string TitleId, string Icon)[] s_tabs =
    [
        (null, "TID_TITLE_SETTINGS", "icons/gear"),
        (HatchServices.PlacementNewsFeed, "TID_TITLE_MATCH_NEWS", "services/news"),
        (HatchServices.PlacementCrossPromo, "TID_TITLE_NEWS", "services/games"),
        (HatchServices.PlacementFanShop, "TID_TITLE_FAN_SHOP", "services/shirt"),
    ];

    private Routine? m_adsLoader;

    public enum Tab
    {
        Settings = 0,
        Newsfeed = 1,
        NewsfeedCrosspromo = 2,
        NewsfeedFanShop = 3,
    }

    public Tab ActiveTab { get; private set; }

    /// <summary>The next opening begins with the news.</summary>
    public bool ForceNewsfeed { get; set; }

    public void ActivateTab(Tab tab)
    {
        if (ActiveTab == tab)
            return;
        OnTabDeactivated(ActiveTab);
        ActiveTab = tab;
        UpdateView();
        OnTabActivated(tab);
    }

    public void DebugOpen(Tab tab)
    {
        Open();
        ActivateTab(tab);
    }

    private static int NewIn(Tab tab) => Services?.GetAdsNewContentCount(s_tabs[(int)tab].Placement!) ?? 0;

    private void OnTabActivated(Tab tab)
    {
        Sounds.ButtonPress();
        StopAdsLoader();
        if (s_tabs[(int)tab].Placement is { } placement)
            m_adsLoader = StartRoutine(LoadAndShowAds(placement));
    }

    private static void OnTabDeactivated(Tab tab)
    {
        if (s_tabs[(int)tab].Placement is { } placement)
            Services?.HideAds(placement);
    }

    private void StopAdsLoader()
    {
        m_adsLoader?.Stop();
        m_adsLoader = null;
        m_newsFeedLoadingRoot.SetActive(false);
    }

    private IEnumerator LoadAndShowAds(string placement)
    {
        yield return null;
        if (Services is not { } services || services.ShowAds(placement))
            yield break;
        m_newsFeedLoadingRoot.SetActive(true);
        // A page that has just been hidden needs a moment until it can come back.
        while (!services.IsAdsReadyOrHidden(placement) || !services.ShowAds(placement))
            yield return Wait.Seconds(1);
        m_newsFeedLoadingRoot.SetActive(false);
    }

    /// <summary>A tab without anything new on it leads nowhere, so it isn't there.</summary>
    private void ShowNews()
    {
        int news = NewIn(Tab.Newsfeed);
        m_newsBadge.SetActive(news > 0);
        m_newsBadgeCounter.Text = news.ToString(CultureInfo.InvariantCulture);
        bool hasAny = false;
        for (var tab = Tab.Newsfeed; tab <= Tab.NewsfeedFanShop; tab++)
        {
            bool isThere = NewIn(tab) > 0 || (tab == Tab.Newsfeed && ForceNewsfeed);
            m_tabButtons[(int)tab].Object.SetActive(isThere);
            hasAny |= isThere;
        }

        m_tabs.SetActive(hasAny);
        if (news > 0 || ForceNewsfeed)
            ActivateTab(Tab.Newsfeed);
        ForceNewsfeed = false;
    }

    private void ShowTab()
    {
        bool isSettings = ActiveTab == Tab.Settings;
        m_settingsTabRoot.SetActive(isSettings);
        m_newsfeedTabRoot.SetActive(!isSettings);
        for (int i = 0; i < m_tabButtons.Length; i++)
            m_tabButtons[i].Wear(i == (int)ActiveTab ? "ui/tab_on" : "ui/tab_off");
        m_titleTextLocale.SetText(s_tabs[(int)ActiveTab].TitleId);
    }
}
