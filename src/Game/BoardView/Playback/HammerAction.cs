namespace Plumora.Game.BoardView;

/// <summary>The moment between the hammer's stroke and what it breaks.</summary>
public sealed class HammerAction(TileObjectView? view, GridViewEventInfo viewEvent) : GridObjectAction(view, viewEvent)
{
    private const float StrokeTime = 0.2f;

    protected override void OnStart() => Stage.World.Tweens.Delay(null, StrokeTime, CompleteAnimation);
}
