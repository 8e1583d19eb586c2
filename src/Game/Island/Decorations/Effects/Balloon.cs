using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Island;

/// <summary>Bears a nudge, but no kick and no fingertip.</summary>
public sealed class Balloon : Component, ITappedInRoom
{
    private Body? m_rigidBody;

    public float m_speedWhenExplode = 1;
    public Template? m_popEffect;

    public void OnTapped() => m_rigidBody?.Velocity = new Vector3(0, 2 * m_speedWhenExplode, 0);

    protected override void OnFirstRun() => m_rigidBody = Get<Body>();

    protected override void FixedTick()
    {
        if (Object.IsRemoving || m_rigidBody == null || m_rigidBody.Velocity.Length() <= m_speedWhenExplode)
            return;
        m_popEffect?.Copy().Transform.Position = Transform.Position;
        AudioWrapper.Instance.PostEvent("balloon_pop");
        Object.Remove();
    }
}
