using System.Collections;

namespace Plumora.Engine;

/// <summary>A running iterator, hosted by a component. Stopping it disposes the iterator, so its finally blocks run.</summary>
public sealed class Routine
{
    private readonly Stack<IEnumerator> m_stack = new();
    private readonly World m_world;
    private object? m_waitingFor;
    private int m_frame;

    internal Routine(World world, Component host, IEnumerator steps)
    {
        m_world = world;
        Host = host;
        m_stack.Push(steps);
    }

    public Component Host { get; }
    public bool IsRunning { get; private set; } = true;

    /// <summary>The last value that was yielded; schedulers take it as success or failure.</summary>
    public object? Current { get; private set; }

    internal bool WaitsForEndOfFrame => IsRunning && ReferenceEquals(m_waitingFor, Wait.EndOfFrame);

    public void Stop()
    {
        if (!IsRunning)
            return;
        IsRunning = false;
        while (m_stack.TryPop(out var steps))
        {
            if (steps is IDisposable disposable)
                m_world.Guard(Host.GetType().Name, disposable.Dispose);
        }
    }

    /// <summary>Goes on when what it waits for is over.</summary>
    internal void Step()
    {
        if (!IsRunning || m_frame == m_world.Time.FrameCount || IsStillWaiting())
            return;
        Advance();
    }

    internal void Advance()
    {
        m_waitingFor = null;
        m_frame = m_world.Time.FrameCount;
        while (IsRunning)
        {
            var steps = m_stack.Peek();
            bool hasMore;
            try
            {
                hasMore = steps.MoveNext();
            }
            catch (Exception fault)
            {
                Stop();
                m_world.OnFault(Host.GetType().Name, fault);
                return;
            }

            if (!IsRunning)
            {
                // Stopped from within its own step: only now can the iterator clean up.
                (steps as IDisposable)?.Dispose();
                return;
            }

            if (!hasMore)
            {
                m_stack.Pop();
                if (m_stack.Count > 0)
                    continue;
                IsRunning = false;
                return;
            }

            Current = steps.Current;
            if (Current is IEnumerator inner)
            {
                m_stack.Push(inner);
                continue;
            }

            m_waitingFor = Current;
            if (Current is not (IWait or Routine) || IsStillWaiting())
                return;
        }
    }

    private bool IsStillWaiting() => m_waitingFor switch
    {
        IWait wait => wait.KeepWaiting,
        Routine other => other.IsRunning,
        _ => ReferenceEquals(m_waitingFor, Wait.EndOfFrame),
    };
}
