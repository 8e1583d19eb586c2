namespace Plumora.Backend.Storage;

/// <summary>
/// Hands on one change after the other, in the order in which they were asked for. It has a thread of its own: the pool might have none left for
/// whoever's turn it is, because all others wait for theirs.
/// </summary>
internal sealed class Turns : IDisposable
{
    private readonly Queue<Change> m_waiting = [];
    private readonly Action<Change> m_serve;
    private readonly Thread m_thread;
    private bool m_isOver;

    public Turns(Action<Change> serve)
    {
        m_serve = serve;
        m_thread = new Thread(Work) { IsBackground = true, Name = nameof(Turns) };
        m_thread.Start();
    }

    public void Add(Change change)
    {
        lock (m_waiting)
        {
            ObjectDisposedException.ThrowIf(m_isOver, this);
            m_waiting.Enqueue(change);
            Monitor.Pulse(m_waiting);
        }
    }

    /// <summary>For whoever serves, and has room for one more at once.</summary>
    public Change? TakeNext()
    {
        lock (m_waiting)
            return m_waiting.TryDequeue(out var next) ? next : null;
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
            m_serve(next);
    }

    private Change? WaitForNext()
    {
        lock (m_waiting)
        {
            while (m_waiting.Count == 0 && !m_isOver)
                Monitor.Wait(m_waiting);
            return TakeNext();
        }
    }
}
