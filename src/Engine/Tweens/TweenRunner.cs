/*
 * Keeps a world's movements in one list, in the order in which they were started. Value and Delay
 * go through Start, which appends a tween; Step then moves each one on by the world's time and
 * drops those that no longer run. Callbacks may start further tweens while the list is being
 * walked, so Step and Cancel go by index up to a count taken beforehand. An exception from a tween
 * is reported to the world, and the walk goes on to the next.
 */
using System.Numerics;

namespace Plumora.Engine;

public sealed class TweenRunner(World world)
{
    private readonly List<Tween> m_tweens = [];

    public int Count => m_tweens.Count;

    /// <summary>Calls back with every value on the way, in the order in which movements were started.</summary>
    public Tween Value(SceneObject? owner, float from, float to, float seconds, Action<float> step) =>
        Start(owner, step, seconds, new Vector4(to), null, static (target, value) => ((Action<float>)target)(value.X))
            .SetFrom(from);

    /// <summary>The same from what the value is when the movement starts, which may be after a delay.</summary>
    public Tween Value(SceneObject? owner, Func<float> from, float to, float seconds, Action<float> step) =>
        Start(owner, new Number(from, step), seconds, new Vector4(to),
            static target => new Vector4(((Number)target).Read()),
            static (target, value) => ((Number)target).Write(value.X));

    /// <summary>
    /// The number from 0 to 1 is the blend position: at 0.25, step gets Color.Lerp(from, to, 0.25).
    /// </summary>
    public Tween Value(SceneObject? owner, Color from, Color to, float seconds, Action<Color> step) =>
        Value(owner, 0, 1, seconds, t => step(Color.Lerp(from, to, t)));

    /// <summary>Calls back once the seconds are over.</summary>
    public Tween Delay(SceneObject? owner, float seconds, Action completed) =>
        Start(owner, this, seconds, default, null, null).OnComplete(completed);

    /// <summary>Stops everything on an object, whoever started it.</summary>
    public void Cancel(SceneObject owner, bool finish = false)
    {
        int count = m_tweens.Count;
        for (int i = 0; i < count && i < m_tweens.Count; i++)
        {
            var tween = m_tweens[i];
            if (!tween.IsOn(owner))
                continue;
            try
            {
                tween.Cancel(finish);
            }
            catch (Exception fault)
            {
                world.OnFault("Tween on " + owner, fault);
            }
        }
    }

    public void Pause(SceneObject owner) => Each(owner, static tween => tween.Pause());

    public void Resume(SceneObject owner) => Each(owner, static tween => tween.Resume());

    public bool IsMoving(SceneObject owner)
    {
        foreach (var tween in m_tweens)
        {
            // An ended tween stays listed until the next Step, so being on the owner isn't enough.
            if (tween.IsRunning && tween.IsOn(owner))
                return true;
        }

        return false;
    }

    internal Tween Start(
        SceneObject? owner, object target, float seconds, Vector4 to,
        Func<object, Vector4>? read, Action<object, Vector4>? write)
    {
        var tween = new Tween(owner, target, seconds, to, read, write);
        m_tweens.Add(tween);
        return tween;
    }

    internal void Step()
    {
        // Tweens started by a callback lie beyond this count and wait for the next Step.
        int count = m_tweens.Count;
        for (int i = 0; i < count; i++)
        {
            try
            {
                m_tweens[i].Step(world.Time);
            }
            catch (Exception fault)
            {
                m_tweens[i].Cancel();
                world.OnFault("Tween on " + m_tweens[i].Owner, fault);
            }
        }

        // Removal waits until the loop is over, so that the indices above stay valid.
        m_tweens.RemoveAll(static tween => !tween.IsRunning);
    }

    /// <summary>
    /// The change must not start a tween, as foreach throws once the list is altered.
    /// </summary>
    private void Each(SceneObject owner, Action<Tween> change)
    {
        foreach (var tween in m_tweens)
        {
            if (tween.IsOn(owner))
                change(tween);
        }
    }

    private sealed record Number(Func<float> Read, Action<float> Write);
}
