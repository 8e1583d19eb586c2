using Plumora.Board;
using Plumora.Engine;

namespace Plumora.Game.BoardView;

/// <summary>Enemies stand on the board from the start; only those that a boss calls drop in.</summary>
public sealed class EnemyAppearController : AppearControllerBase
{
    private const float EnemyAppearDelay = 0.2f;

    public override void OnAppear()
    {
        if (m_view!.TileObject!.Creator == TileObject.Creators.SpawnedByBoss)
        {
            DropInBossSummons();
            return;
        }

        Animation?.ClearCompletedHandlers();
        m_view.OnStartIdle();
    }

    private void DropInBossSummons()
    {
        Object.SetActive(false);
        Object.Delay(EnemyAppearDelay, () =>
        {
            ArriveInFlash();
            m_view!.OnStartIdle();
        });
    }
}
