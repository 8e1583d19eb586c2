namespace Plumora.Game.Framework;

/// <summary>
/// Keeps touches and the back key from everything until it is disposed, however the routine that took it ends. What was released for it
/// meanwhile (a change of rooms releases everything) isn't released twice.
/// </summary>
public sealed class InputHold : IDisposable
{
    private readonly PopupManager? m_popups = PopupManager.Instance;
    private readonly int m_round = Rounds.Number;
    private bool m_isReleased;

    public InputHold() => m_popups?.GetGlobalInputLock();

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
        if (!m_isReleased && m_round == Rounds.Number)
            m_popups?.ReleaseGlobalInputLock();
        m_isReleased = true;
    }

    private sealed class Counter
    {
        public int Number;
    }
}
