using System.Numerics;
using Plumora.Engine;

namespace Plumora.Game.Hatchlings;

public sealed class SetLocalScaleEvent : CutsceneEvent
{
    public Vector3 Scale = Vector3.One;

    protected override void Trigger(SceneObject? actor) => actor?.Transform.LocalScale = Scale;
}
