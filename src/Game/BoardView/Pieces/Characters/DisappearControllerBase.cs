/*
 * Plays a character's exit: particles first, then the disappearing animation with the view removed
 * at its end, or removed at once when no animation is named. FillSlots hands OnDisappear to the
 * view, which is how it gets called. The flight to the goals starts alongside, in
 * HandleFlyingObjective.
 */
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.BoardView;

/// <summary>How a character leaves the board, and the icon that tells the goal of it.</summary>
public class DisappearControllerBase : PieceController
{
    public string m_animDisappear = "";
    public Template? m_particles;
    public Template? m_flyingLevelGoal;

    public virtual void OnDisappear(Action? onInGridAnimationFinished, Action? onAnimationFinished)
    {
        SpawnParticles();
        if (m_animDisappear.Length == 0)
        {
            DestroyView();
        }
        else
        {
            Animation?.PlayAnimation(m_animDisappear, false);
            World.Tweens.Delay(null, Animation?.LengthOf(m_animDisappear) ?? 0, DestroyView);
        }

        HandleFlyingObjective(onInGridAnimationFinished, onAnimationFinished);
    }

    public virtual void SpawnParticles() => Spawn(m_particles);

    public void DestroyView() => m_view?.Object.Remove();

    protected override void FillSlots(TileObjectView view) => view.OnDisappear = OnDisappear;

    /// <summary>
    /// onInGridAnimationFinished is called at once and waits neither for the animation nor for the
    /// flight; onAnimationFinished goes along to FlyToGoal.
    /// </summary>
    protected void HandleFlyingObjective(Action? onInGridAnimationFinished, Action? onAnimationFinished)
    {
        FlyToGoal(m_flyingLevelGoal, m_view!.TileObject!.IsEnemy ? Goals?.GetEnemyObjective() : null, onAnimationFinished);
        onInGridAnimationFinished?.Invoke();
    }
}
