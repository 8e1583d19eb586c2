using Plumora.Engine;

namespace Plumora.Game.Debug;

/// <summary>Calls back each time its object comes into view.</summary>
public sealed class OnEnableAction : Component
{
    public required Action Action { get; init; }

    protected override void OnEnabled() => Action();
}
