namespace Plumora.Game.Level;

/// <summary>Goo.</summary>
public sealed class Match3Tutorial_14_intro : Match3Tutorial
{
    public override void Construct() => Teach(
        () =>
        {
            TextOnTop("TID_M3TUT16_1");
            ShowMoveHint();
        },
        null);
}
