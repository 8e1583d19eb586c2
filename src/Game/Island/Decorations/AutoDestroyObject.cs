/*
 * Removes its own object m_delay seconds after creation, through a routine that waits once and
 * then ends.
 */
using System.Collections;
using Plumora.Engine;

namespace Plumora.Game.Island;

public sealed class AutoDestroyObject : Component
{
    public float m_delay;

    protected override void OnCreate() => StartRoutine(GoLater());

    private IEnumerator GoLater()
    {
        yield return Wait.Seconds(m_delay);
        Object.RemoveNow();
    }
}
