using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Island;

/// <summary>A bird of the fair, proud of its one trick.</summary>
public sealed class CountyBird : Component, ITappedInRoom
{
    private bool m_isAnimationPlaying;

    public Figure m_figure = null!;
    public string m_idleAnimation = "";
    public string m_playAnimation = "";
    public string m_soundOnCharacterTapped = "";

    public void OnTapped()
    {
        PlayAnimation();
        AudioWrapper.Instance.PostEvent(m_soundOnCharacterTapped);
    }

    public void PlayAnimation()
    {
        if (m_isAnimationPlaying)
            return;
        m_isAnimationPlaying = true;
        m_figure.SetAnimation(0, m_playAnimation, loop: false);
    }

    protected override void OnEnabled() => m_figure.Completed += OnAnimationCompleted;

    protected override void OnDisabled() => m_figure.Completed -= OnAnimationCompleted;

    private void OnAnimationCompleted(TrackEntry entry)
    {
        if (!m_isAnimationPlaying)
            return;
        m_isAnimationPlaying = false;
        m_figure.SetAnimation(0, m_idleAnimation, loop: true);
    }
}
