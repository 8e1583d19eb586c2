using Plumora.Engine;

namespace Plumora.Game.Framework;

/// <summary>What lies around a button shrinks with it while it is pressed.</summary>
public sealed class UIButtonScale : Component
{
    private const float Seconds = 0.1f;

    public SceneObject[] targetObjects = [];

    protected override void OnCreate() => Get<PointerTarget>()!.PressedChanged += isPressed =>
    {
        foreach (var target in targetObjects)
            target.ScaleTo(isPressed ? 0.9f : 1, Seconds).SetRealTime();
    };
}
