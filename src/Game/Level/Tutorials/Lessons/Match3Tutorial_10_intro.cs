namespace Plumora.Game.Level;

/// <summary>Hot rocks.</summary>
public sealed class Match3Tutorial_10_intro : Match3Tutorial
{
    public override void Construct() => Teach(
        () =>
        {
            TextOnTop("TID_TUTORIAL_TNT_1");
            ShowMoveHint();
        },
        null);
}
