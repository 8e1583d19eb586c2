using Plumora.Engine;
using Plumora.Game.Player;

namespace Plumora.Game.LiveEvents;

/// <summary>Counts down to the end of the dive, and turns red in its last minute.</summary>
public sealed class HatchlingDiveTimer : GenericTimer
{
    public static Label AddTo(SceneObject parent, float size) => AddLabel(parent, size, new HatchlingDiveTimer());

    protected override DateTime? FindEnd() => HatchlingDiveManager.Instance is { IsHatchlingDiveRunning: true } dive ? dive.GetHatchlingDiveEndTime() : null;
}
