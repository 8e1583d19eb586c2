using Plumora.Engine;

namespace Plumora.Game.Island;

/// <summary>Lets its rockets go one after the other.</summary>
public sealed class DecoFireworks : Component
{
    public List<DecoFireworkRocket> m_fireworks = [];

    /// <summary>Seconds between two rockets.</summary>
    public float m_delayAdd = 0.5f;

    private float m_delay;

    public void LaunchFireworks()
    {
        m_delay = 0;
        foreach (var rocket in m_fireworks)
        {
            rocket.Launch(m_delay);
            m_delay += m_delayAdd;
        }
    }
}
