using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Hatchlings;

/// <summary>Shows or hides something that belongs to the actor.</summary>
public sealed class SetActiveGroupActorChildEvent : CutsceneEvent
{
    public string childName = "";
    public bool isActive;

    private bool origActive;
    private bool needReverse;

    protected override void Trigger(SceneObject? actor)
    {
        if (FindChild(actor) is not { } child)
            return;
        origActive = child.ActiveSelf;
        needReverse = true;
        child.SetActive(isActive);
    }

    protected override void Reverse(SceneObject? actor)
    {
        if (actor == null || childName.Length == 0 || !needReverse)
            return;
        FindChild(actor)?.SetActive(origActive);
        needReverse = false;
    }

    private SceneObject? FindChild(SceneObject? actor) => childName.Length > 0 ? actor?.FindChildRecursively(childName) : null;
}
