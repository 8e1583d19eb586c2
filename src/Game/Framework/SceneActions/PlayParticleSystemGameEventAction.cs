using Plumora.Engine;

namespace Plumora.Game.Framework;

public sealed class PlayParticleSystemGameEventAction : GameEventAction
{
    /// <summary>An effect that stands in the scene.</summary>
    public ParticleEffect? particleSystem;

    /// <summary>Of this one, a copy is made each time.</summary>
    public Template? template;

    /// <summary>Where the copy appears; without one, at the handler's place.</summary>
    public SceneObject? position;

    /// <summary>The copy keeps its size also below a larger or smaller object.</summary>
    public bool useTemplateScale;

    public SceneObject? attachTo;
    public bool setParentLayer;

    protected override void Act(GameEventHandler handler)
    {
        var played = template == null ? particleSystem?.Object : Copy(template, handler);
        played?.GetAllBelow<ParticleEffect>().ForEach(static effect => effect.Play());
    }

    private SceneObject Copy(Template copied, GameEventHandler handler)
    {
        var copy = copied.Copy();
        var scale = copy.Transform.LocalScale;
        copy.PlaceLike(position ?? handler.Object);
        if (attachTo != null)
            copy.SetParent(attachTo);
        if (setParentLayer && copy.Parent is { } parent)
            copy.SetLayerRecursively(parent.Layer);
        if (useTemplateScale)
            copy.Transform.LocalScale = scale;
        return copy;
    }
}
