using Plumora.Engine;

namespace Plumora.Game.Framework;

public sealed class SpawnGameEventAction : GameEventAction
{
    public Template? template;

    /// <summary>Without one, the handler's own place.</summary>
    public SceneObject? position;

    /// <summary>The copy stands where its template says.</summary>
    public bool useTemplatePlacement;

    public bool activateIfNeeded;
    public SceneObject? attachTo;

    protected override void Act(GameEventHandler handler)
    {
        if (template == null)
            return;
        var copy = template.Copy();
        if (!useTemplatePlacement)
            copy.PlaceLike(position ?? handler.Object);
        if (attachTo != null)
            copy.SetParent(attachTo);
        if (activateIfNeeded)
            copy.SetActive(true);
    }
}
