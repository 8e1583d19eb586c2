namespace Plumora.Game.BoardView;

/// <summary>An enemy attacks a piece, or fails to.</summary>
public sealed class EnemyAttackAction(TileObjectView? view, GridViewEventInfo viewEvent, TileObjectView? attackedView)
    : GridObjectAction(view, viewEvent)
{
    private readonly TileObjectView? m_attackedView = attackedView;

    public int Timestamp => m_viewEvent.m_timestamp;

    /// <summary>A boss that jeers, or one that misses, leaves everything as it was.</summary>
    public override bool IsOnlyForShow => m_isStarted && m_attackedView == null;

    protected override void OnStart()
    {
        // Without a controller that attacks, nobody would ever call back.
        if (m_view is { IsAlive: true, OnEnemyAttack: not null })
            m_view.HandleEnemyAttacked(m_attackedView, CompleteAnimation);
        else
            CompleteAnimation();
    }
}
