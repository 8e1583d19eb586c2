using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Hatchlings;

/// <summary>A place to go to: a known one, or a part of whoever acts in a group.</summary>
public sealed class TargetTransform
{
    public SceneObject? transform;
    public ActorGroup? actorTrackGroup;
    public string actorChildName = "";

    public SceneObject? GetTarget() =>
        transform ?? (actorChildName.Length > 0 ? actorTrackGroup?.Actor?.FindChildRecursively(actorChildName) : null);
}
