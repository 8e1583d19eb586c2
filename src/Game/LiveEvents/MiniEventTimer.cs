using Plumora.Engine;
using Plumora.Game.Player;

namespace Plumora.Game.LiveEvents;

/// <summary>Counts down to the end of a scheduled event, and turns red in its last minute.</summary>
public sealed class MiniEventTimer : GenericTimer
{
    public QuestConfig.MiniEventType EventType { get; set; }

    public static Label AddTo(SceneObject parent, QuestConfig.MiniEventType type, float size) => AddLabel(parent, size, new MiniEventTimer { EventType = type });

    protected override DateTime? FindEnd() =>
        MiniEventManager.Instance is { } events && events.IsMiniEventTypeRunning(EventType) ? events.GetMiniEventTypeEndTime(EventType) : null;

    protected override void OnEnd() => EventRecords.KindOf(EventType)?.OnCountdownEnd();
}
