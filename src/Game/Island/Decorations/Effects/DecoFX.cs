/*
 * Starts and stops a particle effect. Switcher goes by m_active, while contacts with a tagged
 * starter go straight to SetEffectOn, both when they begin and when they end.
 */
using Plumora.Engine;

namespace Plumora.Game.Island;

/// <summary>An effect that is switched by a tap, or started by whoever carries the tag for it.</summary>
public sealed class DecoFX : Component, IContactListener
{
    private const string StarterTag = "DecoFXStarter";

    public ParticleEffect m_particleSystem = null!;
    public bool m_active;

    public void SetEffectOn()
    {
        m_active = !m_active;
        // An effect that is already giving birth to particles runs on undisturbed.
        if (!m_particleSystem.IsGivingBirth)
            m_particleSystem.Play();
    }

    public void SetEffectOff()
    {
        m_active = !m_active;
        if (m_particleSystem.IsGivingBirth)
            m_particleSystem.Stop();
    }

    public void Switcher()
    {
        if (m_active)
            SetEffectOff();
        else
            SetEffectOn();
    }

    public void OnContactBegin(in Contact contact) => StartFor(contact);

    public void OnContactEnd(in Contact contact) => StartFor(contact);

    /// <summary>
    /// Overrides whatever value was set on the component, so the first Switcher call takes the
    /// starting branch.
    /// </summary>
    protected override void OnFirstRun() => m_active = false;

    private void StartFor(in Contact contact)
    {
        if (contact.IsTrigger && contact.Object.Tag == StarterTag)
            SetEffectOn();
    }
}
