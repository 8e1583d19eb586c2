using Plumora.Engine;

namespace Plumora.Game.Framework;

/// <summary>Plays and stops the effect beside it as a flag says, which an animation can turn.</summary>
public sealed class ParticleSystemPlayProperty : Component
{
    public bool m_play;

    private bool m_lastPlay;

    public void CheckPlayChanged()
    {
        if (m_play == m_lastPlay)
            return;
        m_lastPlay = m_play;
        if (m_play)
            Get<ParticleEffect>()?.Play();
        else
            Get<ParticleEffect>()?.Stop();
    }

    protected override void LateTick() => CheckPlayChanged();
}
