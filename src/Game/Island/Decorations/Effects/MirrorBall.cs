/*
 * Switches the ball's animator, particles, rays and cones together and remembers the state in
 * m_activeState. Each public method ends in Show, and OnCreate gets there through ResetBall, so
 * the ball starts dark. Its parts must be assigned before that.
 */
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Island;

/// <summary>Turns any room into a dance floor.</summary>
public sealed class MirrorBall : Component
{
    public Animator m_ballAnimation = null!;
    public List<SceneObject> m_shineCones = [];
    public List<SceneObject> m_rays = [];
    public SceneObject m_particleFx = null!;
    public bool m_activeState;

    public void ShowBall() => Show(true);

    public void HideBall() => Show(false);

    public void SwitchState() => Show(!m_activeState);

    public void ResetBall()
    {
        Object.StopTweens();
        HideBall();
    }

    protected override void OnCreate() => ResetBall();

    private void Show(bool isShown)
    {
        m_activeState = isShown;
        m_ballAnimation.Enabled = isShown;
        m_particleFx.SetActive(isShown);
        foreach (var ray in m_rays)
            ray.SetActive(isShown);
        foreach (var cone in m_shineCones)
        {
            foreach (var drawn in cone.Components.OfType<Drawable>())
                drawn.Enabled = isShown;
            // A cone without a ClipPlayer has only its drawables switched; its animator, if any,
            // is left as it was.
            if (cone.Get<ClipPlayer>() is not { } player)
                continue;
            player.Enabled = isShown;
            cone.Get<Animator>()?.Enabled = isShown;
            // Showing starts the default clip anew, while hiding merely disables the player.
            if (isShown && player.DefaultClip is { } clip)
                player.Play(clip);
        }
    }
}
