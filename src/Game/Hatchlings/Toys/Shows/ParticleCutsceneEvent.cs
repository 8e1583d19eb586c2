using System.Numerics;
using Plumora.Engine;

namespace Plumora.Game.Hatchlings;

/// <summary>An effect at its time, where the actor is.</summary>
public sealed class ParticleCutsceneEvent : CutsceneEvent
{
    public string m_effect = "";
    public Vector3 m_offset;

    protected override void Trigger(SceneObject? actor)
    {
        if (actor != null)
            ParticleEffect.Spawn(m_effect, actor.Transform.Position + m_offset);
    }
}
