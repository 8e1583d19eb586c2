using Plumora.Engine;

namespace Plumora.Game.Hatchlings;

/// <summary>Gives a hatchling further habits, once.</summary>
public sealed class AddHatchlingBTConfigEvent : CutsceneEvent
{
    public BTConfig? btConfig;

    private bool isAdded;

    protected override void Trigger(SceneObject? actor)
    {
        if (isAdded || btConfig == null || actor?.Get<HatchlingBT>() is not { Config: { } config } hatchling)
            return;
        config.AddBTConfig(btConfig, rebuildNow: true);
        hatchling.RebuildBT();
        isAdded = true;
    }
}
