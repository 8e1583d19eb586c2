namespace Plumora.Game.BoardView;

/// <summary>A frog doesn't fall: it hides and comes up elsewhere.</summary>
public sealed class FrogCascadingAction : BaseCascadingAction
{
    public FrogCascadingAction(TileObjectView? view, GridViewEventInfo viewEvent)
        : base(view, viewEvent) => IsReachedDestination = true;

    protected override void OnStart()
    {
        Piece.OnEnemyHide();
        CompleteAnimation();
    }
}
