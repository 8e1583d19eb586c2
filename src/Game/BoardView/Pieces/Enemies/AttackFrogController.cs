/*
 * Refreshes the frog's place on the board, plays the attack and only then makes the figure
 * visible; AttackDone reports to the caller and starts the idle.
 */
using Plumora.Engine;

namespace Plumora.Game.BoardView;

/// <summary>A frog comes up somewhere else, with what lay there in its mouth.</summary>
public sealed class AttackFrogController : AttackControllerBase
{
    public string m_audioEventOnEnemyAppear = "";

    public override void Execute(TileObjectView? attackedView, Action onComplete)
    {
        var view = m_view!;
        view.OnEnemyCancelHiding();
        m_onComplete = onComplete;
        view.RefreshPosition();
        view.RefreshWave();
        PostSound(m_audioEventOnEnemyAppear);
        var entry = Animation!.SetAnimation(0, m_animAttack, false);
        entry.Ended += AttackDone;
        entry.Completed += AttackDone;
        Animation.IsVisible = true;
    }

    private void AttackDone(TrackEntry entry)
    {
        // Whichever of Ended and Completed comes first clears the entry's handlers, so the caller
        // is told once; idling replaces this entry and could otherwise bring the second.
        entry.ClearHandlers();
        m_onComplete?.Invoke();
        m_view!.OnStartIdle();
        Animation!.IsVisible = true;
    }
}
