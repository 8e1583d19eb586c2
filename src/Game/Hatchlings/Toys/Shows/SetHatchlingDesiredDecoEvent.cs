using Plumora.Engine;

namespace Plumora.Game.Hatchlings;

/// <summary>Older cutscenes still carry it.</summary>
public sealed class SetHatchlingDesiredDecoEvent : CutsceneEvent
{
    public string desiredDecoName = "";

    protected override void Trigger(SceneObject? actor)
    {
        if (actor != null && desiredDecoName.Length > 0)
            Log.Warning("Not Used Anymore");
    }
}
