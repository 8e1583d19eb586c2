/*
 * Lets clips switch off their object, place a copy of a particle template, or start the default
 * clip after a random wait. The methods depend only on the public fields, of which
 * m_particleEffect must be set before anything is spawned.
 */
using System.Collections;
using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Island;

/// <summary>What clips can ask for by name.</summary>
public sealed class FxAnimationEvents : Component
{
    private const float LongestDelay = 0.25f;

    public bool m_setParticleRotation;

    /// <summary>Degrees.</summary>
    public Vector3 m_particleRotation;

    public Template m_particleEffect = null!;

    /// <summary>Without one, its own place.</summary>
    public SceneObject? m_particleEffectSource;

    public void DeactivateObject() => Object.SetActive(false);

    public void SpawnParticleEffects()
    {
        var effect = m_particleEffect.Copy();
        effect.Transform.Position = (m_particleEffectSource ?? Object).Transform.Position;
        // Without the flag the angles are set to zero, whatever the template itself had.
        effect.Transform.LocalAngles = m_setParticleRotation ? m_particleRotation : Vector3.Zero;
    }

    /// <summary>Neighbours don't begin as one.</summary>
    public IEnumerator DelayAnimation()
    {
        yield return Wait.Seconds(LookRandom.Range(0, LongestDelay));
        if (Get<ClipPlayer>() is { DefaultClip: { } clip } player)
            player.Play(clip);
    }
}
