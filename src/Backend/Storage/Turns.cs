namespace Plumora.Backend.Storage;

/// <summary>
/// Does one thing after the other, in the order in which they were asked for. It has a thread of its own: the pool might have none left for
/// whoever's turn it is, because all others wait for theirs.
/// </summary>
internal sealed class Turns : IDisposable
{
    private readonly Queue<Action> m_waiting = [];
    private readonly Thread m_thread;
    private bool m_isOver;

    public Turns()
    {
        m_thread = new Thread(Work) { IsBackground = true, Name = nameof(Turns) };
        m_thread.Start();
    }

    public Task<T> Take<T>(Func<T> work)
    {
        // Whoever waits goes on elsewhere, and holds up nobody.
        var turn = new TaskCompletionSource<T>(TaskCreationOptions.RunContinuationsAsynchronously);
        lock (m_waiting)
        {
            ObjectDisposedException.ThrowIf(m_isOver, this);
            m_waiting.Enqueue(() =>
            {
                try
                {
                    turn.SetResult(work());
                }
                catch (Exception fault)
                {
                    turn.SetException(fault);
                }
            });
            Monitor.Pulse(m_waiting);
        }

        return turn.Task;
    }

    /// <summary>Comes back when all who wait have had their turn.</summary>
    public void Dispose()
    {
        lock (m_waiting)
        {
            m_isOver = true;
            Monitor.Pulse(m_waiting);
        }

        m_thread.Join();
    }

    private void Work()
    {
        while (WaitForNext() is { } next)
            next();
    }

    private Action? WaitForNext()
    {
        lock (m_waiting)
        {
            while (m_waiting.Count == 0 && !m_isOver)
                Monitor.Wait(m_waiting);
            return m_waiting.TryDequeue(out var next) ? next : null;
        }
    }
}
