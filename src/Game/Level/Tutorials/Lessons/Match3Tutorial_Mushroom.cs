namespace Plumora.Game.Level;

/// <summary>Mushrooms.</summary>
public sealed class Match3Tutorial_Mushroom : Match3Tutorial
{
    public override void Construct() => Teach(
        () =>
        {
            TextOnTop("TID_M3TUT_MUSHROOM_1");
            ShowMoveHint();
            BlockHighlight = true;
        });
}
