using Plumora.Engine;

namespace Plumora.Game.Debug;

/// <summary>One row of the animations' scene: a character, what it is to play, and what has to be raised.</summary>
public sealed class IngameAnimationTestData : Component
{
    /// <summary>Its rig and its skin; each copy wears the same.</summary>
    public required Figure skeleton { get; init; }

    public List<string> animations { get; init; } = [];

    public List<AnimationEventData> animationEvents { get; init; } = [];
}
