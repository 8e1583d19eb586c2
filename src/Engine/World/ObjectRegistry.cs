using System.Reflection;

namespace Plumora.Engine;

/// <summary>Knows which components want which frame hook, so that a frame touches only those.</summary>
internal sealed class ObjectRegistry(World world)
{
    private readonly List<Component?> m_fixed = [];
    private readonly List<Component?> m_ticking = [];
    private readonly List<Component?> m_late = [];
    private readonly List<Component> m_running = [];
    private readonly HashSet<SceneObject> m_disordered = [];
    private List<Component> m_awaitingFirstRun = [];
    private List<Component> m_firstRunBatch = [];
    private List<SceneObject> m_removing = [];
    private List<SceneObject> m_removingBatch = [];

    public void Register(Component component)
    {
        var hooks = Hooks.Of(component.GetType());
        if (hooks.Fixed)
            m_fixed.Add(component);
        if (hooks.Tick)
            m_ticking.Add(component);
        if (hooks.Late)
            m_late.Add(component);
        if (hooks.Application)
            m_running.Add(component);
        if (!component.m_hadFirstRun)
            m_awaitingFirstRun.Add(component);
    }

    public void Unregister(Component component)
    {
        var hooks = Hooks.Of(component.GetType());
        if (hooks.Fixed)
            Blank(m_fixed, component);
        if (hooks.Tick)
            Blank(m_ticking, component);
        if (hooks.Late)
            Blank(m_late, component);
        if (hooks.Application)
            m_running.Remove(component);
        if (!component.m_hadFirstRun)
            m_awaitingFirstRun.Remove(component);
    }

    public void RemoveLater(SceneObject removed) => m_removing.Add(removed);

    /// <summary>The component was switched on by itself, so that it stands behind those that were added after it.</summary>
    public void RestoreOrder(Component late)
    {
        if (Hooks.Of(late.GetType()) is { Fixed: true } or { Tick: true } or { Late: true })
            m_disordered.Add(late.Object);
    }

    public void RunFirstRuns()
    {
        Reorder();
        while (m_awaitingFirstRun.Count > 0)
        {
            (m_firstRunBatch, m_awaitingFirstRun) = (m_awaitingFirstRun, m_firstRunBatch);
            foreach (var component in m_firstRunBatch)
            {
                if (component.m_hadFirstRun || !component.m_isRunning || component.Object.IsRemoving)
                    continue;
                component.m_hadFirstRun = true;
                try
                {
                    component.OnFirstRun();
                }
                catch (Exception fault)
                {
                    world.OnFault(component.GetType().Name, fault);
                }
            }

            m_firstRunBatch.Clear();
        }
    }

    private void Reorder()
    {
        foreach (var disordered in m_disordered)
        {
            foreach (var component in disordered.ComponentList)
            {
                if (!component.m_isRunning)
                    continue;
                Unregister(component);
                Register(component);
            }
        }

        m_disordered.Clear();
    }

    public void FixedTick() => Run(m_fixed, static component => component.FixedTick());

    public void Tick() => Run(m_ticking, static component => component.Tick());

    public void LateTick() => Run(m_late, static component => component.LateTick());

    public void RemoveMarked()
    {
        while (m_removing.Count > 0)
        {
            (m_removingBatch, m_removing) = (m_removing, m_removingBatch);
            foreach (var removed in m_removingBatch)
                removed.Destroy();
            m_removingBatch.Clear();
        }
    }

    public void TellPause(bool paused) => Tell(m_running, component => component.OnApplicationPause(paused));

    public void TellFocus(bool focused) => Tell(m_running, component => component.OnApplicationFocus(focused));

    /// <summary>Whoever came first goes last: the sound card may take its time, and what was played must be saved by then.</summary>
    public void TellQuit() => Tell(Enumerable.Reverse(m_running), static component => component.OnApplicationQuit());

    private void Tell(IEnumerable<Component> components, Action<Component> hook)
    {
        foreach (var component in components.ToArray())
        {
            if (component.IsAlive)
                world.Guard(component, hook);
        }
    }

    private void Run(List<Component?> components, Action<Component> hook)
    {
        int count = components.Count;
        bool hasGaps = false;
        for (int i = 0; i < count; i++)
        {
            var component = components[i];
            if (component == null)
            {
                hasGaps = true;
                continue;
            }

            if (!component.m_hadFirstRun)
                continue;
            try
            {
                hook(component);
            }
            catch (Exception fault)
            {
                world.OnFault(component.GetType().Name, fault);
            }
        }

        if (hasGaps)
            components.RemoveAll(static component => component == null);
    }

    private static void Blank(List<Component?> components, Component component)
    {
        int index = components.IndexOf(component);
        if (index >= 0)
            components[index] = null;
    }

    private readonly record struct Hooks(bool Fixed, bool Tick, bool Late, bool Application)
    {
        [ThreadStatic] private static Dictionary<Type, Hooks>? s_byType;

        public static Hooks Of(Type type)
        {
            s_byType ??= [];
            if (s_byType.TryGetValue(type, out var hooks))
                return hooks;
            hooks = new Hooks(
                Overrides(type, nameof(Component.FixedTick)),
                Overrides(type, nameof(Component.Tick)),
                Overrides(type, nameof(Component.LateTick)),
                Overrides(type, nameof(Component.OnApplicationPause))
                || Overrides(type, nameof(Component.OnApplicationFocus))
                || Overrides(type, nameof(Component.OnApplicationQuit)));
            s_byType[type] = hooks;
            return hooks;
        }

        private static bool Overrides(Type type, string name)
        {
            const BindingFlags Any = BindingFlags.Instance | BindingFlags.NonPublic | BindingFlags.Public;
            foreach (var method in type.GetMember(name, MemberTypes.Method, Any))
            {
                if (method is MethodInfo info && info.GetBaseDefinition().DeclaringType == typeof(Component)
                    && info.DeclaringType != typeof(Component))
                {
                    return true;
                }
            }

            return false;
        }
    }
}
