using System.Collections;

namespace Plumora.Engine;

/// <summary>A running iterator, hosted by a component. Stopping it disposes the iterator, so its finally blocks run.</summary>
public sealed class Routine
{
    private const int MostTurns = 10_000;

    private readonly Stack<IEnumerator> m_stack = new();
    private readonly World m_world;
    private object? m_waitingFor;
    private int m_frame;
    private bool m_isStepping;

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
        // In the middle of its own step an iterator can't clean up; it does so when the step is over.
        if (!m_isStepping)
            CleanUp();
    }

    /// <summary>Goes on when what it waits for is over, once a frame at most; one that is due goes on at once.</summary>
    internal void Step(bool isDue = false)
    {
        if (!IsRunning || !isDue && m_frame == m_world.Time.FrameCount)
            return;
        try
        {
            if (isDue || !IsStillWaiting())
                Advance();
        }
        catch (Exception fault)
        {
            m_isStepping = false;
            IsRunning = false;
            CleanUp();
            m_world.OnFault(Host.GetType().Name, fault);
        }
    }

    private void Advance()
    {
        m_waitingFor = null;
        m_frame = m_world.Time.FrameCount;
        for (int turn = 0; IsRunning; turn++)
        {
            if (turn == MostTurns)
                throw new InvalidOperationException("A routine goes round and round, and nothing that it waits for takes any time.");
            var steps = m_stack.Peek();
            m_isStepping = true;
            bool hasMore = steps.MoveNext();
            m_isStepping = false;
            if (!IsRunning)
            {
                CleanUp();
                return;
            }

            if (!hasMore)
            {
                m_stack.Pop();
                IsRunning = m_stack.Count > 0;
                continue;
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

    private void CleanUp()
    {
        while (m_stack.TryPop(out var steps))
        {
            if (steps is IDisposable disposable)
                m_world.Guard(Host.GetType().Name, disposable.Dispose);
        }
    }

    private bool IsStillWaiting() => m_waitingFor switch
    {
        IWait wait => wait.KeepWaiting,
        Routine other => other.IsRunning,
        _ => ReferenceEquals(m_waitingFor, Wait.EndOfFrame),
    };
}
