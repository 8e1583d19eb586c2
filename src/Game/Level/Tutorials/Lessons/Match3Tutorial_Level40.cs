namespace Plumora.Game.Level;

/// <summary>A word before a hard level.</summary>
public sealed class Match3Tutorial_Level40 : Match3Tutorial
{
    public override void Construct() => Teach(
        () =>
        {
            BlockMove = true;
            TextOnTop("TID_M3TUT34_1", tap: true);
            ShowMoveHint();
        },
        () => TextOnTop("TID_M3TUT34_2", tap: true),
        () => GiveBoardBack(immediate: false));
}
