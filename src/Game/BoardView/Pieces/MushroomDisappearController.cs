namespace Plumora.Game.BoardView;

/// <summary>The mushroom's own controller, chained before or after, plays the end and removes the piece.</summary>
public sealed class MushroomDisappearController : DisappearControllerBase
{
    public override void OnDisappear(Action? onInGridAnimationFinished, Action? onAnimationFinished)
    {
        SpawnParticles();
        HandleFlyingObjective(onInGridAnimationFinished, onAnimationFinished);
    }

    protected override void FillSlots(TileObjectView view) => view.OnDisappear += OnDisappear;
}
