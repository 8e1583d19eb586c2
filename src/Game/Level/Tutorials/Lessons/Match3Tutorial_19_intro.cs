namespace Plumora.Game.Level;

/// <summary>Fish and the way to their pond.</summary>
public sealed class Match3Tutorial_19_intro : Match3Tutorial
{
    public override void Construct() => Teach(
        () =>
        {
            TextOnTop("TID_M3TUT22_1");
            ShowMoveHint();
        },
        null);
}
