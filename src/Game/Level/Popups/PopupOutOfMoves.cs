using Plumora.Game.Framework;

namespace Plumora.Game.Level;

/// <summary>No moves are left: go on with some more (none when the board is blocked), or try again.</summary>
public sealed partial class PopupOutOfMoves : PopupBase
{
    private Action? m_onContinue;
    private Action? m_onAgain;

    public void Open(Action? onContinue, Action onAgain)
    {
        (m_onContinue, m_onAgain) = (onContinue, onAgain);
        Open();
    }

    public void OnContinue() => Leave(m_onContinue);

    public void OnAgain() => Leave(m_onAgain);

    /// <summary>The back key must not give a level up, so it takes the way that keeps it, if there is one.</summary>
    public override void OnBackButtonPress()
    {
        if (IsOpened && m_onContinue != null)
            OnContinue();
    }

    public override void OnOverlayTapped() { }

    public override void DebugOpen()
    {
        Open(() => { }, () => { });
        GoalRow.FillForDebug(m_goals, GoalSize);
    }

    protected override void UpdateView() => ShowWays(m_onContinue != null);

    protected override void OnEnterOpening()
    {
        base.OnEnterOpening();
        AudioWrapper.Instance.PostEvent("ui_outofmoves");
    }
}
