namespace Plumora.Game.Level;

/// <summary>Pieces that hold more moves.</summary>
public sealed class Match3Tutorial_ExtraMoves : Match3Tutorial
{
    public override void Construct() => Teach(
        () =>
        {
            TextOnTop("TID_EXTRA_MOVES_TUTORIAL");
            ShowMoveHint();
        },
        () => HideOverlay(immediate: false));
}
