using System.Collections;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.Competitions;

/// <summary>A card with the badge of the league in which the player goes on.</summary>
public sealed partial class PopupLeaguePromotion : PopupBase
{
    private Mode m_mode;
    private int m_initialLeague;
    private int m_newLeague;
    private LeagueItem? m_leagueItemInstance;

    public enum Mode
    {
        Promote = 0,
        Demote = 1,
        Stay = 2,
    }

    public void SetData(int initialLeague, int newLeague)
    {
        (m_initialLeague, m_newLeague) = (initialLeague, newLeague);
        m_mode = newLeague == initialLeague ? Mode.Stay : newLeague < initialLeague ? Mode.Demote : Mode.Promote;
    }

    public void OnButtonGreat() => Leave(() =>
    {
        if (PopupManager.Instance!.GetPopup<PopupListOfLeagues>() is not { } list)
            return;
        list.SetData(m_initialLeague, m_mode switch
        {
            Mode.Promote => PopupListOfLeagues.Mode.Promote,
            Mode.Demote => PopupListOfLeagues.Mode.Demote,
            _ => PopupListOfLeagues.Mode.IdleNoScroll,
        }, PopupListOfLeagues.ButtonMode.Continue);
        list.Open();
    });

    public override void OnBackButtonPress()
    {
    }

    public override void DebugOpen()
    {
        const int Initial = 5;
        SetData(Initial, (Mode)(++World.Slot<Times>().Count % 3) switch
        {
            Mode.Promote => Initial + 1,
            Mode.Demote => Initial - 1,
            _ => Initial,
        });
        Open();
    }

    protected override void UpdateView()
    {
        base.UpdateView();
        var (title, description) = m_mode switch
        {
            Mode.Promote => ("TID_LEAGUE_PROMOTION_TITLE", "TID_LEAGUE_PROMOTION_DESCRIPTION"),
            Mode.Demote => ("TID_LEAGUE_DEMOTION_TITLE", "TID_LEAGUE_DEMOTION_DESCRIPTION"),
            _ => ("TID_LEAGUE_STAY_TITLE", "TID_LEAGUE_STAY_DESCRIPTION"),
        };
        m_title.SetText(title);
        m_description.SetText(() => PopupListOfLeagues.Describe(description, m_newLeague));
        m_continueButtonText.SetText(m_mode == Mode.Promote ? "TID_BTN_GREAT" : "TID_BUTTON_CONTINUE");
        PopupManager.Instance!.StartRoutine(CoInitLeagueItem());
    }

    protected override void OnEnterClosed()
    {
        base.OnEnterClosed();
        m_leagueItemInstance?.Object.Remove();
        m_leagueItemInstance = null;
    }

    private IEnumerator CoInitLeagueItem()
    {
        yield return null;
        if (!IsAlive || IsClosed)
            yield break;
        m_leagueItemInstance?.Object.Remove();
        m_leagueItemInstance = LeagueItem.Template.Copy<LeagueItem>(m_leagueItemRoot);
        m_leagueItemInstance.SetData(GameData.Instance!.GetLeagueData(m_newLeague));
        m_leagueItemInstance.SetMode(m_mode switch
        {
            Mode.Promote => LeagueItem.Mode.Promoting,
            Mode.Demote => LeagueItem.Mode.Demoting,
            _ => LeagueItem.Mode.Active,
        });
    }

    /// <summary>Opened so often: each time it shows another result.</summary>
    private sealed class Times
    {
        public int Count = -1;
    }
}
