using System.Collections;
using System.Globalization;
using Plumora.Engine;
using Plumora.Game.Framework;
using LeagueStatus = Plumora.Game.Competitions.LeagueCycleManager.LeagueStatus;

namespace Plumora.Game.Competitions;

/// <summary>The league above the last level.</summary>
public sealed class PeakLeagueButton : AbstractLeagueButton
{
    private const float SecondsBetweenLooks = 0.5f;

    private SceneObject m_rank = null!, m_lock = null!, m_banner = null!, m_timerPlace = null!;
    private Label m_rankText = null!;
    private bool m_stateReadyToActivate;

    public static Template Template { get; } = Make<PeakLeagueButton>("Peak league", "leagues/peak", "icons/trophy", static button =>
    {
        var face = button.Face;
        var icon = face.Find("Icon")!.Get<Picture>()!.Sized(112, 112).At(0, 10);
        var time = face.AddLabel("Time", "", 28, Kit.Cream).At(0, -66).Sized(160, 38).Outlined(Kit.Brown, 6);
        time.Wrap = false;
        button.m_timerPlace = time.Object;
        button.m_timerPlace.Add(new PeakCountdown { m_countdownText = time });
        button.m_banner = face.AddText("Banner", "TID_PEAK_LEAGUE_LEVEL", 28, Kit.Cream).At(0, -66).Sized(164, 38).Outlined(Kit.Brown, 6).Object;
        var words = button.m_banner.Get<Label>()!;
        (words.BestFit, words.Wrap) = (true, false);
        button.m_lock = face.AddPicture("Lock", "icons/lock").At(0, 12).Sized(62, 68).Object;
        (button.m_rank, button.m_rankText) = AddRank(face);
        button.m_dimmedItemsWhenDisabled = [button.Object.Find("Button")!.Get<Picture>()!, icon];
        button.AddBubble();
    });

    private static PeakLeagueManager? League => PeakLeagueManager.Instance;

    public void HandleLeagueUpdated()
    {
        m_rank.SetActive(false);
        if (League is not { CurrentStatus: LeagueStatus.Active } league)
            return;
        if (league.GetLeagueData()?.MyEntry is { } own)
        {
            m_rank.SetActive(true);
            m_rankText.Text = "#" + own.rank.ToString(CultureInfo.InvariantCulture);
        }

        UpdateTimer();
    }

    public void UpdateTimer()
    {
        bool isActive = League is { IsActive: true };
        m_timerPlace.SetActive(isActive);
        m_banner.SetActive(!isActive);
    }

    /// <summary>Its own colours come back with the first won level.</summary>
    public void SetReadyToActivateState(bool isReady)
    {
        m_stateReadyToActivate = isReady;
        m_lock.SetActive(isReady);
        m_timerPlace.SetActive(!isReady);
        m_banner.SetActive(isReady);
        if (isReady)
            SetButtonColor(Dimmed, restore: false);
    }

    public override void OnPressed()
    {
        Sounds.ButtonPress();
        if (m_stateReadyToActivate)
        {
            Bubble.Say("TID_PEAK_LEAGUE_LAUNCH");
            return;
        }

        GameAnalytics.UIAction("peak_leaderboard", "open", "", "from_peak_league_button");
        OpenPeakLeaguePopup();
    }

    public static void OpenPeakLeaguePopup()
    {
        if (League is not { CurrentStatus: LeagueStatus.Active })
        {
            Log.Error("Peak league button pressed but no league not active.");
            return;
        }

        if (PopupManager.Instance!.GetPopup<PopupPeakLeague>() is not { } board)
            return;
        board.SetData("", PopupLeaderboard.Mode.Normal);
        board.Open();
    }

    /// <summary>The won level flies in.</summary>
    public IEnumerator CoPlayEntryEvent()
    {
        while (!Object.IsActive)
            yield return null;
        AudioWrapper.Instance.PostEvent("ui_select");
        yield return CoShowToken(1);
        Puff();
        AudioWrapper.Instance.PostEvent("ui_claimreward");
        SetButtonColor(Dimmed, restore: true);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        EventManager.ConnectFor(this, Events.LeagueUpdated, HandleLeagueUpdated);
    }

    protected override void OnEnabled()
    {
        HandleLeagueUpdated();
        StartRoutine(FollowStatus());
    }

    private IEnumerator FollowStatus()
    {
        while (true)
        {
            SetReadyToActivateState(League is not { CurrentStatus: LeagueStatus.Active });
            yield return Wait.Seconds(SecondsBetweenLooks);
        }
    }
}
