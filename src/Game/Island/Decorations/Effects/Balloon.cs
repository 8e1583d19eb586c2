/*
 * Pops at a tap or once its body moves faster than m_speedWhenExplode, leaving an effect and a
 * sound behind.
 */
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Island;

/// <summary>Bears a nudge, but no kick and no fingertip.</summary>
public sealed class Balloon : Component, ITappedInRoom
{
    private Body? m_rigidBody;

    public float m_speedWhenExplode = 1;
    public Template? m_popEffect;

    public void OnTapped() => Pop();

    protected override void OnFirstRun() => m_rigidBody = Get<Body>();

    protected override void FixedTick()
    {
        if (m_rigidBody?.Velocity.Length() > m_speedWhenExplode)
            Pop();
    }

    private void Pop()
    {
        // A tap and a fast step may both ask for the pop; the second finds the object going
        // already.
        if (Object.IsRemoving)
            return;
        m_popEffect?.Copy().Transform.Position = Transform.Position;
        AudioWrapper.Instance.PostEvent("balloon_pop");
        Object.Remove();
    }
}
