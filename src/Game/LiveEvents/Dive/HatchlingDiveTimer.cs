using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.LiveEvents;

/// <summary>Counts down to the end of the dive, and turns red in its last minute.</summary>
public sealed class HatchlingDiveTimer : GenericTimer
{
    public static Label AddTo(SceneObject parent, float size)
    {
        var label = parent.AddLabel("Time", "", size, Kit.Cream).Outlined(Kit.Brown, size / 5);
        label.Wrap = false;
        label.Object.Add<Animator>().Load("countdown");
        label.Object.Add<HatchlingDiveTimer>();
        return label;
    }

    protected override bool Aim()
    {
        if (HatchlingDiveManager.Instance is not { IsHatchlingDiveRunning: true } dive)
            return false;
        TargetTime = dive.GetHatchlingDiveEndTime();
        return true;
    }

    protected override void OnFirstRun() => EventManager.ConnectFor(this, Events.InventoryUpdate, Follow);

    /// <summary>The server may have moved the end, or begun another dive.</summary>
    private void Follow()
    {
        if (Object.IsActive && HatchlingDiveManager.Instance is { IsHatchlingDiveRunning: true } dive && dive.GetHatchlingDiveEndTime() != TargetTime)
            Restart();
    }
}
