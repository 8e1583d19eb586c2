using Plumora.Engine;

namespace Plumora.Game.Island;

/// <summary>Hands a clip's event on to somebody else.</summary>
public sealed class RedirectAnimationEvent : Component
{
    public Action? m_reciever;

    public void OnAnimationEvent() => m_reciever?.Invoke();
}
