using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Hatchlings;

/// <summary>Puts the actor into the hands of another: from now on it moves along with one of its parts.</summary>
public sealed class SetParentExt : CutsceneEvent
{
    public ActorGroup? actorTrackGroup;
    public string targetChildName = "";

    private SceneObject? origParent;
    private bool isOrigParentValid;

    protected override void Trigger(SceneObject? actor)
    {
        if (actor == null || targetChildName.Length == 0 || actorTrackGroup?.Actor is not { } other)
            return;
        origParent = actor.Parent;
        isOrigParentValid = true;
        actor.SetParent(other.FindChildRecursively(targetChildName));
    }

    protected override void Reverse(SceneObject? actor)
    {
        if (actor == null || !isOrigParentValid)
            return;
        actor.SetParent(origParent);
        origParent = null;
        isOrigParentValid = false;
    }
}
