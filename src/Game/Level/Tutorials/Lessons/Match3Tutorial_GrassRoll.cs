namespace Plumora.Game.Level;

/// <summary>Rolls of turf.</summary>
public sealed class Match3Tutorial_GrassRoll : Match3Tutorial
{
    public override void Construct() => Teach(
        () =>
        {
            BlockMove = false;
            TextOnTop("TID_GRASSROLL_TUT1");
            ShowMoveHint();
        },
        () =>
        {
            Stage?.HideMask();
            SetCurrentTurn(1);
            BlockMove = false;
            TextOnTop("TID_GRASSROLL_TUT2");
            ShowMoveHint();
        },
        () =>
        {
            Stage?.HideMask();
            SetCurrentTurn(2);
            BlockMove = true;
            TextOnTop("TID_GRASSROLL_TUT3", tap: true);
        },
        () => GiveBoardBack(immediate: true));
}
