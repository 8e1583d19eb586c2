using System.Numerics;

namespace Plumora.Engine;

/// <summary>
/// One movement of a value. The start value is read when the movement starts, the last step gives exactly the end value,
/// then the completion runs. Options can be chained behind the call that started it.
/// </summary>
public sealed class Tween : IWait
{
    private readonly Func<object, Vector4>? m_read;
    private readonly Action<object, Vector4>? m_write;
    private readonly object m_target;
    private Vector4 m_from;
    private Vector4 m_to;
    private Vector3[]? m_path;
    private Ease m_ease = Ease.Linear;
    private Curve? m_curve;
    private float m_overshoot = 1;
    private float m_delay;
    private float m_time;
    private int m_loops = 1;
    private bool m_startsAnew;
    private bool m_isRealTime;
    private bool m_hasStarted;
    private bool m_hasFrom;
    private Action? m_completed;

    internal Tween(
        SceneObject? owner, object target, float seconds, Vector4 to,
        Func<object, Vector4>? read, Action<object, Vector4>? write)
    {
        Owner = Moved = owner;
        Seconds = seconds;
        m_target = target;
        m_to = to;
        m_read = read;
        m_write = write;
    }

    /// <summary>Whose end also ends this.</summary>
    public SceneObject? Owner { get; private set; }

    /// <summary>What it was started on. Stopping everything there stops this too, whoever owns it.</summary>
    public SceneObject? Moved { get; }

    public float Seconds { get; }
    public bool IsRunning { get; private set; } = true;
    public bool IsPaused { get; private set; }

    bool IWait.KeepWaiting => IsRunning;

    public Tween SetEase(Ease ease, float overshoot = 1)
    {
        (m_ease, m_curve, m_overshoot) = (ease, null, overshoot);
        return this;
    }

    public Tween SetEase(Curve curve)
    {
        m_curve = curve;
        return this;
    }

    public Tween SetDelay(float seconds)
    {
        m_delay = seconds;
        return this;
    }

    /// <summary>Passes forth and back in turn; 0 or less goes on for ever.</summary>
    public Tween SetLoops(int passes)
    {
        (m_loops, m_startsAnew) = (passes <= 0 ? int.MaxValue : passes, false);
        return this;
    }

    /// <summary>Passes that all begin at the start value; 0 or less goes on for ever.</summary>
    public Tween SetRepeats(int passes)
    {
        (m_loops, m_startsAnew) = (passes <= 0 ? int.MaxValue : passes, true);
        return this;
    }

    /// <summary>Runs on while game time stands still or is sped up.</summary>
    public Tween SetRealTime(bool realTime = true)
    {
        m_isRealTime = realTime;
        return this;
    }

    /// <summary>Starts from this value instead of the present one.</summary>
    public Tween SetFrom(float value)
    {
        m_from = new Vector4(value);
        m_hasFrom = true;
        return this;
    }

    /// <summary>Whose end also ends this.</summary>
    public Tween SetOwner(SceneObject? owner)
    {
        Owner = owner;
        return this;
    }

    public Tween OnComplete(Action? completed)
    {
        m_completed += completed;
        return this;
    }

    public void Pause() => IsPaused = true;

    public void Resume() => IsPaused = false;

    /// <summary>Stops where it is, or jumps to the end and runs the completion.</summary>
    public void Cancel(bool finish = false)
    {
        if (!IsRunning)
            return;
        if (finish)
            Finish();
        else
            IsRunning = false;
    }

    internal void FollowPath(Vector3[] path) => m_path = path;

    internal bool IsOn(SceneObject asked) => Moved == asked || Owner == asked;

    internal void Step(Clock clock)
    {
        if (!IsRunning || IsPaused)
            return;
        if (Owner is { IsAlive: false } || Moved is { IsAlive: false })
        {
            IsRunning = false;
            return;
        }

        float delta = m_isRealTime ? clock.RealDelta : clock.Delta;
        if (m_delay > 0)
        {
            m_delay -= delta;
            if (m_delay > 1e-6f)
                return;
            delta = -m_delay;
        }

        Start();
        m_time += delta;
        // What goes on for ever starts counting anew after each pair of passes, or it would begin to stutter after hours.
        if (m_loops == int.MaxValue && Seconds > 0)
            m_time %= 2 * Seconds;
        if (m_loops == int.MaxValue || m_time < Seconds * m_loops - 1e-5f)
            Write(Seconds <= 0 ? 1 : m_time / Seconds);
        else
            Finish();
    }

    private void Start()
    {
        if (m_hasStarted)
            return;
        m_hasStarted = true;
        if (!m_hasFrom && m_read != null)
            m_from = m_read(m_target);
    }

    private void Finish()
    {
        Start();
        IsRunning = false;
        Write(m_loops == int.MaxValue ? 1 : m_loops);
        m_completed?.Invoke();
    }

    private void Write(float passes)
    {
        if (m_write == null)
            return;
        float t = ShareAt(passes);
        if (m_path != null)
        {
            m_write(m_target, new Vector4(OnPath(m_path, Shape(t)), 0));
            return;
        }

        if (t >= 1 && m_curve == null && m_ease != Ease.Punch)
            m_write(m_target, m_to);
        else
            m_write(m_target, m_from + (m_to - m_from) * Shape(t));
    }

    /// <summary>How far along the way it is after so many passes.</summary>
    private float ShareAt(float passes)
    {
        if (m_startsAnew)
            return passes >= m_loops || Seconds <= 0 ? 1 : passes % 1;
        if (passes >= m_loops)
            return m_loops % 2;
        float t = passes % 2;
        return t > 1 ? 2 - t : t;
    }

    private float Shape(float t) => m_curve?.Evaluate(t) ?? Eases.Evaluate(m_ease, t, m_overshoot);

    /// <summary>Joined cubic curves of four points each: start, end control, start control, end.</summary>
    private static Vector3 OnPath(Vector3[] path, float t)
    {
        int curves = path.Length / 4;
        if (t >= 1)
            return path[curves * 4 - 1];
        float at = t * curves;
        int curve = Math.Clamp((int)at, 0, curves - 1);
        at -= curve;
        Vector3 start = path[curve * 4], end = path[curve * 4 + 3];
        Vector3 startControl = path[curve * 4 + 2], endControl = path[curve * 4 + 1];
        float left = 1 - at;
        return start * (left * left * left) + startControl * (3 * left * left * at)
            + endControl * (3 * left * at * at) + end * (at * at * at);
    }
}
