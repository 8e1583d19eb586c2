using System.Numerics;
using Plumora.Engine;

namespace Plumora.Game.BoardView;

/// <summary>The particles behind something that flies; they fade by themselves when it has gone.</summary>
internal sealed class FlightTrail
{
    private readonly SceneObject m_particles;

    private FlightTrail(SceneObject particles) => m_particles = particles;

    /// <summary>Lifts what flies above the board, the trail right behind it.</summary>
    public static FlightTrail? Start(Template? template, SceneObject flying)
    {
        if (flying.Get<DrawLayer>() is { } layer)
            (layer.Layer, layer.Order) = (BoardEffect.Layer, BoardEffect.FlightOrder);
        return template == null ? null : new FlightTrail(template.CopyAt(flying.Transform.Position));
    }

    public void Follow(Vector3 place)
    {
        if (m_particles.IsAlive)
            m_particles.Transform.Position = place;
    }

    public void Stop()
    {
        if (m_particles.IsAlive)
            m_particles.Get<ParticleEffect>()?.Stop();
    }
}
