using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.LiveEvents;

namespace Plumora.Game.Competitions;

/// <summary>Leads from the super streak to its board, once the player is on it.</summary>
public sealed class SocialSuperStreakLeagueButton : Component
{
    private static readonly Color s_normalColor = Color.White;
    private static readonly Color s_disableColor = new(0.5f, 0.5f, 0.5f, 1);

    private Picture[] m_listButtonImage = [];
    private ButtonBubble m_speechBubble = null!;
    private bool m_isLeagueUpdating;

    /// <summary>130 units square; hidden while the event has no board.</summary>
    public static Template Template { get; } = new("Streak league", static made =>
    {
        made.Sized(130, 130);
        var shown = made.Add<SocialSuperStreakLeagueButton>();
        var button = made.AddButton("Button", "ui/button_round", shown.OnPressed).Fill();
        var podium = button.Content!.Object.AddPicture("Podium", "leagues/podium").At(0, 4).Sized(92, 34);
        var crown = button.Content.Object.AddPicture("Crown", "icons/rank_1").At(0, 36).Sized(40, 31);
        shown.m_listButtonImage = [button.Get<Picture>()!, podium, crown];
        shown.m_speechBubble = ButtonBubble.AddTo(made);
    }, isRect: true);

    private static SuperStreakLogic? Social => MiniEventManager.Instance?.SuperStreakLogic is { IsSocial: true } logic ? logic : null;

    private static bool IsReady => Social?.LeaderboardInfo is { isLeaderboardReady: true };

    /// <summary>For the super streak's screen, each time that it opens.</summary>
    public void UpdateLeagueButton()
    {
        Object.SetActive(Social != null);
        if (Social == null)
            return;
        m_isLeagueUpdating = false;
        Colour();
        if (!IsReady || SSLeagueManager.Instance is not { } boards || boards.IsHasLeague(Social.LeaderboardInfo!.id))
            return;
        m_isLeagueUpdating = true;
        boards.GetLeagueData(Social.LeaderboardInfo.id);
    }

    public void OnPressed()
    {
        if (Social is not { } logic || m_isLeagueUpdating)
            return;
        Sounds.ButtonPress();
        if (!IsReady)
        {
            m_speechBubble.Say("TID_SSLB_NOT_READY");
            return;
        }

        if (PopupManager.Instance!.GetPopup<PopupSSLeague>() is not { } board)
            return;
        board.SetData(logic.LeaderboardInfo!.id, PopupLeaderboard.Mode.Normal);
        board.Open();
    }

    public void OnSpeechBubblePressed() => m_speechBubble.OnPressed();

    protected override void OnCreate()
    {
        EventManager.ConnectFor(this, Events.SSLeagueUpdated, () =>
        {
            m_isLeagueUpdating = false;
            Colour();
        });
        EventManager.ConnectFor(this, Events.SSLeagueUpdateFailed, () => m_isLeagueUpdating = false);
    }

    private void Colour()
    {
        foreach (var picture in m_listButtonImage)
            picture.Color = IsReady ? s_normalColor : s_disableColor;
    }
}
