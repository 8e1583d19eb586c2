using System.Numerics;

namespace Plumora.Engine;

/// <summary>A canvas and a finger.</summary>
public abstract class InterfaceStage : IDisposable
{
    protected readonly World m_world = new() { OnFault = (_, fault) => throw fault };
    protected readonly SceneObject m_canvas = Canvas.Make("Canvas");
    protected readonly List<string> m_log = [];

    public void Dispose() => m_world.Dispose();

    protected Button AddButton(string name, float x, float y = 0) =>
        m_canvas.AddButton(name, null, () => m_log.Add(name)).Sized(200, 100).At(x, y);

    protected void Click(float x, float y = 0)
    {
        Point(x, true, y);
        Point(x, false, y);
    }

    /// <summary>In units from the middle of the screen.</summary>
    protected void Point(float x, bool down, float y = 0)
    {
        m_world.Input.SetPointer((new Vector2(x, y) + m_world.Screen.Units / 2) * m_world.Screen.PixelsPerUnit, down);
        m_world.Step();
    }

    protected void Press(string key)
    {
        m_world.Input.SetKey(key, true);
        m_world.Step();
        m_world.Input.SetKey(key, false);
        m_world.Step();
    }
}
