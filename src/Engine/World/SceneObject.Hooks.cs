namespace Plumora.Engine;

/// <summary>When the hooks of an object's components run.</summary>
public sealed partial class SceneObject
{
    private bool m_hooksRan;

    /// <summary>Holds the created hooks back until the whole object stands; <see cref="EndBuild"/> runs them, children first.</summary>
    internal void BeginBuild()
    {
        m_isBuilding = true;
        m_activeInScene = false;
    }

    internal void EndBuild()
    {
        m_isBuilding = false;
        RefreshActive();
    }

    internal void RefreshComponent(Component component)
    {
        bool run = component.IsAlive && component.m_isCreated && component.Enabled && m_activeInScene;
        if (run == component.m_isRunning)
            return;
        component.m_isRunning = run;
        if (run)
        {
            World.Objects.Register(component);
            try
            {
                component.OnEnabled();
            }
            catch (Exception fault)
            {
                World.OnFault(component.GetType().Name, fault);
            }
        }
        else
        {
            World.Objects.Unregister(component);
            try
            {
                component.OnDisabled();
            }
            catch (Exception fault)
            {
                World.OnFault(component.GetType().Name, fault);
            }
        }
    }

    internal void RemoveComponent(Component component)
    {
        if (!m_components.Remove(component))
            return;
        EndComponent(component);
    }

    internal void RefreshActive()
    {
        bool active = m_activeSelf && !m_isBuilding && !IsRemoving && (Parent?.m_activeInScene ?? true);
        if (active == m_activeInScene && (!active || m_hooksRan))
            return;
        SetActiveFlags(active);
        if (!active)
        {
            Rest();
            return;
        }

        // Children first, and nothing is enabled before all were created.
        CreateBelow();
        EnableBelow();
    }

    private void SetActiveFlags(bool parentActive)
    {
        m_activeInScene = m_activeSelf && !m_isBuilding && parentActive;
        for (int i = 0; i < m_children.Count; i++)
            m_children[i].SetActiveFlags(m_activeInScene);
    }

    private void CreateBelow()
    {
        for (int i = 0; i < m_children.Count; i++)
            m_children[i].CreateBelow();
        if (!m_activeInScene)
            return;
        m_hooksRan = true;
        for (int i = 0; i < m_components.Count && IsAlive; i++)
            CreateComponent(m_components[i]);
    }

    private void EnableBelow()
    {
        for (int i = 0; i < m_children.Count; i++)
            m_children[i].EnableBelow();
        if (!m_activeInScene)
            return;
        for (int i = 0; i < m_components.Count && IsAlive; i++)
            RefreshComponent(m_components[i]);
    }

    private void Rest()
    {
        for (int i = 0; i < m_components.Count; i++)
        {
            RefreshComponent(m_components[i]);
            World.Routines.StopAll(m_components[i]);
        }

        for (int i = 0; i < m_children.Count; i++)
            m_children[i].Rest();
    }

    private void CreateComponent(Component component)
    {
        if (component.m_isCreated || !component.IsAlive)
            return;
        component.m_isCreated = true;
        try
        {
            component.OnCreate();
        }
        catch (Exception fault)
        {
            World.OnFault(component.GetType().Name, fault);
        }
    }

    private void EndComponent(Component component)
    {
        if (!component.IsAlive)
            return;
        if (component.m_isRunning)
        {
            component.m_isRunning = false;
            World.Objects.Unregister(component);
            World.Guard(component, static ended => ended.OnDisabled());
        }

        World.Routines.StopAll(component);
        if (component.m_isCreated)
            World.Guard(component, static ended => ended.OnDestroyed());
        component.IsAlive = false;
    }
}
