/*
 * Keeps the routines of a world and moves them on in the order of their start. Start runs a
 * routine up to its first wait, Step goes on with those whose wait is over, and EndFrame wakes
 * those that wait for the end of the frame. Stopped routines stay listed until Step sweeps them
 * out after its loop.
 */
using System.Collections;

namespace Plumora.Engine;

public sealed class RoutineRunner(World world)
{
    private readonly List<Routine> m_routines = [];

    /// <summary>Starts a routine; a host that is gone or inactive gets one that never runs.</summary>
    public Routine Start(Component host, IEnumerator steps)
    {
        var routine = new Routine(world, host, steps);
        if (!host.IsAlive || !host.Object.IsActive)
        {
            Log.Warning($"{host.GetType().Name} :: a routine can't start on {host.Name}, which is not active");
            routine.Stop();
            return routine;
        }

        // Listed before its first step, so that a StopAll from within that step finds it.
        m_routines.Add(routine);
        routine.Step(isDue: true);
        return routine;
    }

    public void StopAll(Component host)
    {
        for (int i = m_routines.Count - 1; i >= 0; i--)
        {
            if (i < m_routines.Count && m_routines[i].Host == host)
                m_routines[i].Stop();
        }
    }

    internal void Step()
    {
        // Routines started during the loop land behind this count; Start has already given them
        // their first step.
        int count = m_routines.Count;
        for (int i = 0; i < count; i++)
            m_routines[i].Step();
        m_routines.RemoveAll(static routine => !routine.IsRunning);
    }

    internal void EndFrame()
    {
        int count = m_routines.Count;
        for (int i = 0; i < count; i++)
        {
            if (m_routines[i].WaitsForEndOfFrame)
                m_routines[i].Step(isDue: true);
        }
    }
}
