namespace Plumora.Game.Level;

/// <summary>Gems, and what their colour means.</summary>
public sealed class Match3Tutorial_Gemblock : Match3Tutorial
{
    public override void Construct() => Teach(
        () =>
        {
            TextOnTop("TID_GEM_BLOCK_TUTORIAL_01");
            ShowMoveHint();
        },
        () =>
        {
            SetCurrentTurn(1);
            TextOnTop("TID_GEM_BLOCK_TUTORIAL_02");
        },
        () => HideOverlay(immediate: false));
}
