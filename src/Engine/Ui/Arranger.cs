using System.Numerics;

namespace Plumora.Engine;

/// <summary>
/// Sets sizes or places of the interface after all objects have moved. It works only when what it depends on has changed, so
/// that a movement of a child isn't undone every frame.
/// </summary>
public abstract class Arranger : Component
{
    private int m_lastState;
    private bool m_hasRun;

    protected internal override void OnEnabled()
    {
        m_hasRun = false;
        World.Slot<LayoutRunner>().Add(this);
    }

    protected internal override void OnDisabled() => World.Slot<LayoutRunner>().Remove(this);

    internal bool Refresh()
    {
        int state = ReadState();
        if (m_hasRun && state == m_lastState)
            return false;
        Arrange();
        m_lastState = ReadState();
        m_hasRun = true;
        return true;
    }

    /// <summary>A number that changes with everything the arrangement depends on.</summary>
    protected abstract int ReadState();

    protected abstract void Arrange();

    /// <summary>Sets one axis or both, and leaves the other alone.</summary>
    protected void Resize(Vector2 size, bool width, bool height)
    {
        var now = Rect.Size;
        Rect.Size = new Vector2(width ? size.X : now.X, height ? size.Y : now.Y);
    }
}
