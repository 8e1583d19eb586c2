namespace Plumora.Game.BoardView;

/// <summary>What an enemy does to another piece. Whoever attacks must tell when it is done.</summary>
public class AttackControllerBase : PieceController
{
    public string m_animAttack = "";

    protected TileObjectView? m_attackedTileObject;
    protected Action? m_onComplete;

    public virtual void Execute(TileObjectView? attackedView, Action onComplete)
    {
    }

    protected override void FillSlots(TileObjectView view) => view.OnEnemyAttack = Execute;

    protected override void OnViewMissing() => Log.Error("AttackControllerBase :: tileObjectView is missing");
}
