using Plumora.Game.App;
using Plumora.Game.Competitions;
using Plumora.Game.Framework;
using Plumora.Game.LiveEvents;

namespace Plumora.Game.Level;

/// <summary>Asks before something is lost, and lists what. When nothing would be, it doesn't ask.</summary>
public sealed partial class PopupLoseLifeWarning : PopupBase
{
    private Action? m_onAccept;
    private Action? m_onReject;
    private bool m_isLivesEnabled;
    private bool m_isLeagueEnabled;
    private bool m_isStreakEnabled;
    private bool m_isBingoEnabled;
    private bool m_isCollectTokenEnabled;

    private static GameManager? Game => GameManager.Instance;

    public void Open(
        Action? onAccept, Action? onReject, string message, string title, string buttonText, bool isLivesEnabled,
        bool forceLeaguePopup = false, bool forceStreakPopup = false, bool forceBingoPopup = false, bool forceTokenPopup = false)
    {
        m_messageText.SetText(message);
        m_titleText.SetText(title);
        m_greenButtonText.SetText(buttonText);
        (m_onAccept, m_onReject) = (onAccept, onReject);
        var events = MiniEventManager.Instance;
        m_isLivesEnabled = isLivesEnabled;
        m_isLeagueEnabled = forceLeaguePopup || LeagueCycleManager.Instance is { IsCurrentLeagueRunning: true } && Game?.LeagueScore > 0;
        m_isStreakEnabled = forceStreakPopup || events is { IsStreakRunning: true } && Game?.CurrentStreak > 0;
        m_isBingoEnabled = forceBingoPopup || events is { IsBingoRunning: true };
        m_isCollectTokenEnabled = forceTokenPopup || events is { IsCollectEventRunning: true } && Game?.CollectedToken > 0;
        if (m_isLivesEnabled || m_isLeagueEnabled || m_isStreakEnabled || m_isBingoEnabled || m_isCollectTokenEnabled)
            Open();
        else
            Accept(answer => answer?.Invoke());
    }

    public void OnAccept()
    {
        if (!IsOpened)
            return;
        AudioWrapper.Instance.PostEvent("ui_back");
        Accept(Close);
    }

    public void OnReject()
    {
        if (!IsOpened)
            return;
        Sounds.ButtonPress();
        Close(m_onReject);
        m_onAccept = m_onReject = null;
    }

    public override void OnBackButtonPress() => OnReject();

    public override void OnCloseButtonPressed() => OnReject();

    public override void DebugOpen() => Open(
        static () => { }, static () => { }, "TID_AT_STAKE", "TID_TITLE_DONT_GIVE_UP", "TID_BUTTON_GIVE_UP", isLivesEnabled: true, forceLeaguePopup: true, forceStreakPopup: true);

    protected override void UpdateView()
    {
        ShowRows();
        m_loseQuestWarning.Object.SetActive(
            !m_isLeagueEnabled && Game is { Road.IsLostWithLevel: true });
    }

    private void Accept(Action<Action?> leave)
    {
        var onAccept = m_onAccept;
        m_onAccept = m_onReject = null;
        Game?.SetLeagueScore(0);
        leave(onAccept);
    }
}
