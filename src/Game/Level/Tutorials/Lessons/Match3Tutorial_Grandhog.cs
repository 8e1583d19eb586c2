namespace Plumora.Game.Level;

/// <summary>Grandhog.</summary>
public sealed class Match3Tutorial_Grandhog : Match3Tutorial
{
    public override void Construct() => Teach(
        () =>
        {
            BlockMove = true;
            TextOnTop("TID_GRANDHOG_TUT1", tap: true);
            ShowMoveHint();
        },
        () => TextOnTop("TID_GRANDHOG_TUT2", tap: true),
        () => GiveBoardBack(immediate: true));
}
