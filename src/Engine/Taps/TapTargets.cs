namespace Plumora.Engine;

/// <summary>Brings the pointer to the targets of a world, once the interface has had its turn.</summary>
internal sealed class TapTargets
{
    private readonly World m_world = World.Current;
    private readonly List<TapTarget> m_targets = [];
    private TapTarget? m_pressed;

    public TapTargets()
    {
        // The interface reads the pointer first.
        _ = PointerRouter.Current;
        m_world.ReadingInput += Route;
    }

    public void Add(TapTarget target) => m_targets.Add(target);

    public void Remove(TapTarget target)
    {
        m_targets.Remove(target);
        if (m_pressed == target)
            m_pressed = null;
    }

    public TapTarget? UnderPointer(uint layerMask)
    {
        if (m_targets.Count == 0)
            return null;
        var ray = Camera.Main.ScreenRay(m_world.Input.PointerPosition);
        TapTarget? found = null;
        float nearest = float.MaxValue;
        foreach (var target in m_targets)
        {
            // Of two in one plane, the one that came later lies on top.
            if ((layerMask & 1u << target.Object.Layer) == 0 || target.Meet(ray) is not { } distance || distance > nearest)
                continue;
            nearest = distance;
            found = target;
        }

        return found;
    }

    private void Route()
    {
        var input = m_world.Input;
        if (input.IsPressed && !PointerRouter.Current.IsOverInterface)
        {
            m_pressed = UnderPointer(uint.MaxValue);
            m_pressed?.Press();
        }

        if (!input.IsReleased || m_pressed is not { } released)
            return;
        m_pressed = null;
        released.Release(!PointerRouter.Current.IsOverInterface && UnderPointer(uint.MaxValue) == released);
    }
}
