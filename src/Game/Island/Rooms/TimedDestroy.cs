using System.Collections;
using Plumora.Engine;

namespace Plumora.Game.Island;

public sealed class TimedDestroy : Component
{
    /// <summary>Seconds of game time.</summary>
    public float m_delay;

    protected override void OnFirstRun() => StartRoutine(GoLater());

    private IEnumerator GoLater()
    {
        yield return Wait.Seconds(m_delay);
        Object.Remove();
    }
}
