namespace Plumora.Game.Level;

/// <summary>Lizards: the first match stuns one, the next chases it off.</summary>
public sealed class Match3Tutorial_7_intro : Match3Tutorial
{
    public override void Construct() => Teach(
        () =>
        {
            BlockMove = true;
            TextOnTop("TID_TUTORIAL_PIG_1", tap: true);
            ShowMoveHint();
        },
        () =>
        {
            SetCurrentTurn(1);
            BlockMove = false;
            TextOnTop("TID_M3TUT1_2");
            ShowMoveHint();
        },
        () =>
        {
            SetCurrentTurn(2);
            BlockMove = false;
            TextOnTop("TID_M3TUT1_3");
        },
        null);
}
