namespace Plumora.Game.Level;

/// <summary>Crates.</summary>
public sealed class Match3Tutorial_23_intro : Match3Tutorial
{
    public override void Construct() => Teach(
        () => TextOnTop("TID_M3TUT80_1"),
        null);
}
