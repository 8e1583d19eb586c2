/*
 * Switches a fire's light and particles together. Switcher chooses the direction from m_active,
 * which takes its first value from the light as the scene has it.
 */
using Plumora.Engine;

namespace Plumora.Game.Island;

/// <summary>A fire that can be lit and put out.</summary>
public sealed class DecoCampfire : Component
{
    public SceneObject m_fireFakeLight = null!;
    public ParticleEffect m_fireParticleSystem = null!;
    public bool m_active;

    public void SetFireOn()
    {
        m_active = !m_active;
        m_fireFakeLight.SetActive(true);
        // Play is called only when no particles are being born, so a burning fire isn't started
        // over.
        if (!m_fireParticleSystem.IsGivingBirth)
            m_fireParticleSystem.Play();
    }

    public void SetFireOff()
    {
        m_active = !m_active;
        m_fireFakeLight.SetActive(false);
        if (m_fireParticleSystem.IsGivingBirth)
            m_fireParticleSystem.Stop();
    }

    public void Switcher()
    {
        if (m_active)
            SetFireOff();
        else
            SetFireOn();
    }

    protected override void OnFirstRun() => m_active = m_fireFakeLight.ActiveSelf;
}
