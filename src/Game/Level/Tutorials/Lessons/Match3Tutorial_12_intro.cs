namespace Plumora.Game.Level;

/// <summary>Mud.</summary>
public sealed class Match3Tutorial_12_intro : Match3Tutorial
{
    public override void Construct()
    {
        var first = new TutorialState();
        first.AddState(
            () =>
            {
                BlockMove = true;
                TextOnTop("TID_M3TUT7_1", tap: true);
                ShowMoveHint();
            },
            () => GiveBoardBack(immediate: false)).AddState();
        SetCurrentState(first);
    }
}
