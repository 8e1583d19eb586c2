namespace Plumora.Game.Level;

/// <summary>A first move, and what it is good for.</summary>
public sealed class Match3Tutorial_1_intro : Match3Tutorial
{
    public override void Construct() => Teach(
        () =>
        {
            TextOnTop("TID_M3TUT1_1");
            ShowMoveHint();
        },
        () =>
        {
            BlockMove = true;
            HighlightElement(ScreenElement.TaskPanel);
            TextOnTop("TID_M3TUT12_1", tap: true, isLower: true);
        },
        () => GiveBoardBack(immediate: true));
}
