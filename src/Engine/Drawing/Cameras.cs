using System.Numerics;

namespace Plumora.Engine;

/// <summary>The running cameras of a world, in drawing order.</summary>
internal sealed class Cameras
{
    private readonly List<Camera> m_running = [];

    public Camera Main
    {
        get
        {
            foreach (var camera in m_running)
            {
                if (camera.Object.Tag == "MainCamera")
                    return camera;
            }

            return m_running.Find(static camera => camera.Target == null) ?? Make();
        }
    }

    public void Add(Camera camera) => m_running.Add(camera);

    public void Remove(Camera camera) => m_running.Remove(camera);

    /// <summary>Sorted by order; equal ones keep the order in which they appeared.</summary>
    public IReadOnlyList<Camera> InDrawingOrder()
    {
        _ = Main;
        for (int i = 1; i < m_running.Count; i++)
        {
            for (int j = i; j > 0 && m_running[j - 1].Order > m_running[j].Order; j--)
                (m_running[j - 1], m_running[j]) = (m_running[j], m_running[j - 1]);
        }

        return m_running;
    }

    private static Camera Make()
    {
        var holder = new SceneObject("Main Camera") { Tag = "MainCamera" };
        holder.Transform.LocalPosition = new Vector3(0, 0, -10);
        return holder.Add<Camera>();
    }
}
