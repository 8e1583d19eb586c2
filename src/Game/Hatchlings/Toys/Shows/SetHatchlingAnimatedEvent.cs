using Plumora.Engine;

namespace Plumora.Game.Hatchlings;

/// <summary>Takes a hatchling out of its own life for a cutscene, or gives it back.</summary>
public sealed class SetHatchlingAnimatedEvent : CutsceneEvent
{
    public bool isAnimated;

    protected override void Trigger(SceneObject? actor) => actor?.Get<HatchlingBT>()?.IsExternalAnimation = isAnimated;
}
