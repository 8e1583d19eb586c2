using Plumora.Engine;

namespace Plumora.Game.Framework;

/// <summary>For what helps only those who build a scene.</summary>
public sealed class DeactivateOnStartBehaviour : Component
{
    public bool m_destroy;

    protected override void OnFirstRun()
    {
        Object.SetActive(false);
        if (m_destroy)
            Object.Remove();
    }
}
