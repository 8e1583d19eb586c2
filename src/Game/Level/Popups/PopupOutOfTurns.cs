using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.Level;

/// <summary>No moves are left: go on with some more (none when the board is blocked), or give up.</summary>
public sealed partial class PopupOutOfTurns : PopupBase
{
    private Action? m_onRestartWithMoreTurns;
    private Action? m_onGiveUp;

    public void Open(GameConfig.ExtraTurnsInfo? offer, Action? onRestartWithMoreTurns, Action? onRestartWithMoreTurnsFromAds,
        Action? onGiveUp, Action? onKeepPlaying, string forceFailReasonTID = "")
    {
        m_onRestartWithMoreTurns = onRestartWithMoreTurns ?? onKeepPlaying;
        m_onGiveUp = onGiveUp;
        Open();
    }

    public void OnContinue() => Leave(m_onRestartWithMoreTurns);

    public void OnAgain() => Leave(m_onGiveUp);

    /// <summary>The back key must not give a level up, so it takes the way that keeps it, if there is one.</summary>
    public override void OnBackButtonPress()
    {
        if (IsOpened && m_onRestartWithMoreTurns != null)
            OnContinue();
    }

    public override void OnOverlayTapped() { }

    public override void DebugOpen()
    {
        Open(null, () => { }, null, () => { }, null);
        GoalRow.FillForDebug(m_goals, GoalSize);
    }

    protected override void UpdateView() => ShowWays(m_onRestartWithMoreTurns != null);

    protected override void OnEnterOpening()
    {
        base.OnEnterOpening();
        AudioWrapper.Instance.PostEvent("ui_outofmoves");
    }
}
