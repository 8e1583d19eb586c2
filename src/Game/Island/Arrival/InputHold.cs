using Plumora.Game.Framework;

namespace Plumora.Game.Island;

/// <summary>
/// Keeps touches from everything until it is disposed, however the routine that took it ends. What was released for it meanwhile
/// (a change of rooms releases everything) isn't released twice.
/// </summary>
public readonly struct InputHold : IDisposable
{
    private readonly int m_round;

    public InputHold()
    {
        PopupManager.Instance!.GetGlobalInputLock();
        m_round = Rounds.Number;
    }

    private static Counter Rounds => Engine.World.Current.Slot<Counter>();

    /// <summary>Whatever still holds the touches has to do without.</summary>
    public static void ReleaseAll()
    {
        Rounds.Number++;
        if (PopupManager.Instance is not { } popups)
            return;
        while (popups.IsGlobalInputBlocked)
            popups.ReleaseGlobalInputLock();
    }

    public void Dispose()
    {
        if (m_round == Rounds.Number)
            PopupManager.Instance?.ReleaseGlobalInputLock();
    }

    private sealed class Counter
    {
        public int Number;
    }
}
