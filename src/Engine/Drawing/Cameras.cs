using System.Numerics;

namespace Plumora.Engine;

/// <summary>The running cameras of a world, in drawing order.</summary>
internal sealed class Cameras
{
    private readonly List<Camera> m_running = [];
    private Camera? m_interface;

    public Camera Main
    {
        get
        {
            Camera? first = null;
            foreach (var camera in m_running)
            {
                if (camera.Object.Tag == "MainCamera")
                    return camera;
                if (camera.Target == null && camera != m_interface)
                    first ??= camera;
            }

            return first ?? Interface;
        }
    }

    public Camera Interface => m_interface is { IsRunning: true } ? m_interface : Make();

    /// <summary>Only the interface's camera draws to the window, so it shows the world too.</summary>
    public bool IsInterfaceAlone
    {
        get
        {
            foreach (var camera in m_running)
            {
                if (camera.Target == null && camera != m_interface)
                    return false;
            }

            return true;
        }
    }

    public void Add(Camera camera) => m_running.Add(camera);

    public void Remove(Camera camera) => m_running.Remove(camera);

    /// <summary>Sorted by order; equal ones keep the order in which they appeared.</summary>
    public IReadOnlyList<Camera> InDrawingOrder()
    {
        _ = Interface;
        for (int i = 1; i < m_running.Count; i++)
        {
            for (int j = i; j > 0 && m_running[j - 1].Order > m_running[j].Order; j--)
                (m_running[j - 1], m_running[j]) = (m_running[j], m_running[j - 1]);
        }

        return m_running;
    }

    private Camera Make()
    {
        var holder = new SceneObject("Interface Camera");
        World.Current.Scenes.KeepAlive(holder);
        holder.Transform.LocalPosition = new Vector3(0, 0, -10);
        m_interface = holder.Add<Camera>();
        return m_interface;
    }
}
