using System.Numerics;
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
        var view = m_view!;
        view.Object.SetActive(false);
        view.Object.Delay(EnemyAppearDelay, () =>
        {
            view.Object.SetActive(true);
            if (Stage?.StreakBoosterToSpawn?.Copy(view.Object) is { } landing)
            {
                landing.Transform.LocalPosition = Vector3.Zero;
                landing.SetActive(true);
            }

            PostSounds(m_landingAudioEvents);
            view.OnStartIdle();
        });
    }
}
