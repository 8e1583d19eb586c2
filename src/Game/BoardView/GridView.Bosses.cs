using Plumora.Board;

namespace Plumora.Game.BoardView;

/// <summary>
/// A boss takes long to draw breath. He does so while fruit still bursts and falls, pigs walk and mushrooms grow, as long as nothing
/// else is to come before him; what he then does to the board waits for all of it.
/// </summary>
public sealed partial class GridView
{
    private EnemyAttackAction? m_bossAttack;

    private bool IsWaitingForBoss => m_bossAttack is { IsInProgress: true, IsOnlyForShow: false } attack && !IsOver(attack)
        && (Head == null || Head.m_timestamp > attack.Timestamp);

    private void StartBossEarly()
    {
        int next = m_gridObjectEvents.FindIndex(static recorded => !LeavesBossAlone(recorded));
        if (next < 0 || m_gridObjectEvents[next] is not { m_eventType: GridObjectEventType.EnemyAttacked, m_changer.IsBoss: true } attack)
            return;
        if (IsSwallowing(attack) || GetTileObjectView(attack.m_changer) is not { } boss || boss.Get<BossController>() is { IsReeling: true })
            return;
        m_gridObjectEvents.RemoveAt(next);
        attack.m_isHandled = true;
        m_bossAttack = new EnemyAttackAction(boss, attack, GetTileObjectView(attack.m_tileObject));
        m_bossAttack.Start();
    }

    private static bool LeavesBossAlone(GridViewEventInfo recorded) => recorded.m_eventType switch
    {
        GridObjectEventType.Moved => recorded.m_moveReason
            is TileObject.MoveReasons.Cascading or TileObject.MoveReasons.SelfMoved or TileObject.MoveReasons.MovedByEnemy,
        GridObjectEventType.Created => recorded.m_tileObject!.TileObjectType == TileObject.Type.StaticMushroom,
        GridObjectEventType.Disposed => recorded.m_disposeReason == TileObject.DisposeReasons.Mushroom,
        _ => false,
    };

    /// <summary>What is swallowed flies as soon as the vacuum runs.</summary>
    private static bool IsSwallowing(GridViewEventInfo attack) =>
        attack is { m_changer: VacuumPigTileObject, m_tileObject.DisposeReason: TileObject.DisposeReasons.DestroyedByVacuumPig };
}
