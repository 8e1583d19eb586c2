namespace Plumora.Engine;

/// <summary>
/// A part in a cutscene, found by its object's name. The items on its object and below act on its actor, in whose place a live
/// one can be put at any time.
/// </summary>
public sealed class ActorGroup : Component
{
    public SceneObject? Actor
    {
        get => field is { IsAlive: true } ? field : null;
        set;
    }
}
