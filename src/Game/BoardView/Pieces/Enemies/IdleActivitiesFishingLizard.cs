/*
 * Replaces the usual idle activities with a ready pose while the lizard has begun its fishing
 * steps and stands out of water; otherwise the base class takes over.
 */
using System.Collections;
using Plumora.Board;

namespace Plumora.Game.BoardView;

/// <summary>Shows how near the lizard is to its throw.</summary>
public sealed class IdleActivitiesFishingLizard : IdleActivitiesController
{
    public string[] m_animReadyTransition = [];
    public string[] m_animReadyForAttack = [];
    public string m_soundOnThrowReady = "";

    public override IEnumerator HandleIdleActivities()
    {
        int step = (m_view!.TileObject as FishingLizardTileObject)?.CurrentFishingStep ?? 0;
        if (step == 0 || m_view.IsInWater)
        {
            yield return base.HandleIdleActivities();
            yield break;
        }

        // Steps count from 1 and the arrays from 0: step 2 gives index 1, which also plays the
        // ready sound.
        int index = step - 1;
        if (index == 1)
            PostSound(m_soundOnThrowReady);
        var figure = Animation!;
        figure.SetAnimation(0, m_animReadyTransition[index], false).Completed +=
            _ => figure.SetAnimation(0, m_animReadyForAttack[index], true);
    }
}
