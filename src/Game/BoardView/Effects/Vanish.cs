using Plumora.Engine;

namespace Plumora.Game.BoardView;

/// <summary>Removes its object after a while.</summary>
public sealed class Vanish : Component
{
    public float Seconds { get; set; } = 1;

    protected override void OnFirstRun() => Object.Delay(Seconds, Object.Remove);
}
