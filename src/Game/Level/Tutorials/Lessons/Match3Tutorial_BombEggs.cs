namespace Plumora.Game.Level;

/// <summary>A nest of bomb eggs.</summary>
public sealed class Match3Tutorial_BombEggs : Match3Tutorial
{
    private bool m_finished;

    public override void Construct() => Teach(
        () =>
        {
            BlockMove = true;
            TextOnTop("TID_BOMB_EGGS_TUT1", tap: true, isLower: true);
            ShowMoveHint();
        },
        () =>
        {
            Stage?.HideMask();
            SetCurrentTurn(1);
            BlockMove = false;
            TextOnTop("TID_BOMB_EGGS_TUT2", isLower: true);
            ShowMoveHint();
        },
        () =>
        {
            Stage?.HideMask();
            SetCurrentTurn(2);
            BlockMove = true;
            TextOnTop("TID_BOMB_EGGS_TUT3", tap: true, isLower: true);
        },
        () =>
        {
            m_finished = true;
            GiveBoardBack(immediate: true);
        });

    protected override void OnGridViewAnimationCompleted()
    {
        if (!m_finished)
            base.OnGridViewAnimationCompleted();
    }
}
