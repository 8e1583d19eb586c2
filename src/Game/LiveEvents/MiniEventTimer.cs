using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.LiveEvents;

/// <summary>Counts down to the end of a scheduled event, and turns red in its last minute.</summary>
public sealed class MiniEventTimer : GenericTimer
{
    public QuestConfig.MiniEventType EventType { get; set; }

    public static Label AddTo(SceneObject parent, QuestConfig.MiniEventType type, float size)
    {
        var label = parent.AddLabel("Time", "", size, Kit.Cream).Outlined(Kit.Brown, size / 5);
        label.Wrap = false;
        label.Object.Add<Animator>().Load("countdown");
        label.Object.Add(new MiniEventTimer { EventType = type });
        return label;
    }

    protected override bool Aim()
    {
        if (MiniEventManager.Instance is not { } events || !events.IsMiniEventTypeRunning(EventType))
            return false;
        TargetTime = events.GetMiniEventTypeEndTime(EventType);
        return true;
    }

    protected override void OnFirstRun() => EventManager.ConnectFor(this, Events.InventoryUpdate, Follow);

    protected override void OnEnd() => EventRecords.KindOf(EventType)?.OnCountdownEnd();

    /// <summary>The server may have moved the end, or begun the next event of the kind.</summary>
    private void Follow()
    {
        if (Object.IsActive && MiniEventManager.Instance is { } events && events.IsMiniEventTypeRunning(EventType) && events.GetMiniEventTypeEndTime(EventType) != TargetTime)
            Restart();
    }
}
