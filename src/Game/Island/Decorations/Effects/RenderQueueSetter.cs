using Plumora.Engine;

namespace Plumora.Game.Island;

/// <summary>Draws its object before or behind what lies at the same depth.</summary>
public sealed class RenderQueueSetter : Component
{
    public int m_renderQueueOverride;

    protected override void OnFirstRun() => Object.GetOrAdd<DrawLayer>().Order = m_renderQueueOverride;
}
