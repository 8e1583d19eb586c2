using System.Collections;
using System.Globalization;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Economy;
using Plumora.Game.Framework;
using Plumora.Game.Player;
using LeagueStatus = Plumora.Game.Competitions.LeagueCycleManager.LeagueStatus;

namespace Plumora.Game.Competitions;

/// <summary>The weekly league on the island. The first feathers of a week unlock it.</summary>
public sealed partial class LeagueButton : AbstractLeagueButton
{
    private const float SecondsBetweenLooks = 0.5f;

    private ButtonState m_state;
    private LeagueStatus m_shownStatus;
    private bool m_leagueRewardFlowActive;
    private bool m_isAsking;
    private Routine? m_coCheckButtonState;

    public enum ButtonState
    {
        Hidden = 0,
        Disabled = 1,
        ActivatingNow = 2,
        Active = 3,
    }

    private static LeagueStatus Status => LeagueCycleManager.Instance?.CurrentLeagueStatus ?? LeagueStatus.Unknown;

    private static string LeagueId => LeagueCycleManager.Instance?.CurrentLeagueInfo?.id ?? "";

    public static ButtonState GetNewButtonState() => Status switch
    {
        LeagueStatus.Active => GameProgress.Instance!.IsLeagueRewardConsumed(LeagueId) ? ButtonState.Active : ButtonState.ActivatingNow,
        LeagueStatus.ReadyToActivate => GameManager.Instance is { LeagueScore: > 0 } ? ButtonState.ActivatingNow : ButtonState.Disabled,
        LeagueStatus.ComingSoon => ButtonState.Disabled,
        _ => ButtonState.Hidden,
    };

    public void SetState(ButtonState state)
    {
        (m_state, m_shownStatus) = (state, Status);
        ShowLeague();
        m_locked.SetActive(state != ButtonState.Active && Status != LeagueStatus.ComingSoon);
        SetButtonColor(Dimmed, restore: state == ButtonState.Active);
        m_timer.SetActive(state == ButtonState.Active);
        ShowRank();
    }

    /// <summary>After a week it may be another league.</summary>
    public void HandleLeagueUpdated()
    {
        ShowLeague();
        ShowRank();
    }

    public override void OnPressed()
    {
        Sounds.ButtonPress();
        if (m_state == ButtonState.Disabled)
        {
            AskForNext();
            Bubble.Say(Status == LeagueStatus.ReadyToActivate ? "TID_LEAGUES_LAUNCH_A_BIRD" : "TID_LEAGUES_COMING_SOON");
            return;
        }

        GameAnalytics.UIAction("leaderboard", "open", "", "from_league_button");
        OpenLeaguePopup();
    }

    public static void OpenLeaguePopup()
    {
        if (LeagueId.Length == 0)
        {
            Log.Error("LeagueButton :: OpenLeaguePopup :: QuestManager.Instance.CurrentCampaignData is null");
            return;
        }

        if (PopupManager.Instance!.GetPopup<PopupLeague>() is not { } board)
            return;
        board.SetData(LeagueId, PopupLeaderboard.Mode.Normal);
        board.Open();
    }

    /// <summary>The feathers of the last level arrive; the first ones of a league open its lock.</summary>
    public IEnumerator CoFlyLeagueScoreToButton(int score)
    {
        using var haste = new FastForwardHold();
        m_coCheckButtonState?.Stop();
        bool isUnlocking = m_state is ButtonState.ActivatingNow or ButtonState.Disabled && Status != LeagueStatus.ComingSoon;
        m_leagueRewardFlowActive = isUnlocking;
        try
        {
            yield return CoShowToken(score);
            Puff();
            if (isUnlocking)
            {
                ParticleEffect.Spawn("league_unlock", m_locked.Transform.Position, Object);
                AudioWrapper.Instance.PostEvent(m_audioEventOnClaimReward);
                SetState(ButtonState.Active);
                yield return Wait.Seconds(0.5f);
            }
        }
        finally
        {
            m_leagueRewardFlowActive = false;
            if (IsAlive)
                StartChecking();
        }
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        EventManager.ConnectFor(this, Events.LeagueUpdated, HandleLeagueUpdated);
    }

    protected override void OnFirstRun()
    {
        SetState(GetNewButtonState());
        StartChecking();
    }

    /// <summary>Also while the island hides the button, but no longer than it is there.</summary>
    protected override void OnDestroyed()
    {
        m_coCheckButtonState?.Stop();
        base.OnDestroyed();
    }

    /// <summary>
    /// The next league may have begun already, and nobody has told of it. One question at a time: whatever else the player wants waits behind
    /// each of them.
    /// </summary>
    private void AskForNext()
    {
        if (m_isAsking || LeagueCycleManager.Instance is not { IsActiveLeague: false } || GameClient.Instance is not { } client)
            return;
        m_isAsking = true;
        client.PlayerStatus((_, _) => m_isAsking = false, false, "LeagueExpired");
    }

    private void StartChecking()
    {
        m_coCheckButtonState?.Stop();
        m_coCheckButtonState = PopupManager.Instance!.StartRoutine(CheckButtonState());
    }

    private IEnumerator CheckButtonState()
    {
        while (IsAlive)
        {
            yield return Wait.Seconds(SecondsBetweenLooks);
            if (IsAlive && !m_leagueRewardFlowActive && (GetNewButtonState() != m_state || Status != m_shownStatus))
                SetState(GetNewButtonState());
        }
    }

    private void ShowLeague()
    {
        if (GameData.Instance is not { } data || GameProgress.Instance?.GetCurrentLeague() is not { } league || league < 0 || league >= data.GetLeaguesCount())
            return;
        m_leagueNameText.SetText(data.GetLeagueData(league).title);
        m_tierIconImage.Sprite = Pictures.Get(data.GetLeagueData(league).iconSmall);
    }

    private void ShowRank()
    {
        var own = m_state == ButtonState.Active && LeagueId.Length > 0 ? LeagueManager.Instance?.GetLeagueData(LeagueId).MyEntry : null;
        m_rank.SetActive(own != null);
        if (own != null)
            m_leagueRankText.Text = "#" + own.rank.ToString(CultureInfo.InvariantCulture);
    }
}
