namespace Plumora.Game.Level;

/// <summary>The vacuum pig.</summary>
public sealed class Match3Tutorial_VacuumPig : Match3Tutorial
{
    private bool m_showTextDone;

    public override void Construct() => Teach(
        () => TextOnTop("TID_VACUUM_PIG_TUT1"),
        null,
        () =>
        {
            GiveBoardBack(immediate: true);
            End();
        });

    protected override void OnMoveApplied()
    {
        base.OnMoveApplied();
        if (m_showTextDone)
            return;
        TextOnTop("TID_VACUUM_PIG_TUT2");
        m_showTextDone = true;
    }
}
