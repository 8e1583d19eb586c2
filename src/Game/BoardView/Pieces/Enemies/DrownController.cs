/*
 * Fills the view's OnDrown slot with Sink, which starts the drowning animation and the icon's
 * flight together. The grid callback and the removal wait for the animation, while
 * onAnimationFinished goes with the flight.
 */
using Plumora.Engine;

namespace Plumora.Game.BoardView;

/// <summary>An enemy that can't swim goes under, while its icon is on the way to the goal.</summary>
public sealed class DrownController : PieceController
{
    public string m_animDrown = "";
    public string m_soundOnDrown = "";
    public Template? m_flyingLevelGoal;

    private Action? m_onInGridAnimationFinished;

    public void Sink(Action? onInGridAnimationFinished, Action? onAnimationFinished)
    {
        m_onInGridAnimationFinished = onInGridAnimationFinished;
        PostSound("enemy_drowndeath");
        PostSound(m_soundOnDrown);
        var entry = Animation!.SetAnimation(0, m_animDrown, false);
        // Either event may come first; OnDrowned clears both handlers, so the callback and the
        // removal happen once.
        entry.Ended += OnDrowned;
        entry.Completed += OnDrowned;
        // A piece that is no enemy passes a null objective.
        FlyToGoal(m_flyingLevelGoal, m_view!.TileObject!.IsEnemy ? Goals?.GetEnemyObjective() : null, onAnimationFinished);
    }

    protected override void FillSlots(TileObjectView view) => view.OnDrown = Sink;

    protected override void OnViewMissing() => Log.Error("DrownController :: tileObjectView is missing");

    private void OnDrowned(TrackEntry entry)
    {
        entry.ClearHandlers();
        m_onInGridAnimationFinished?.Invoke();
        m_view!.Object.Remove();
    }
}
