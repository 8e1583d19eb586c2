using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Level;

namespace Plumora.Game.BoardView;

/// <summary>Sits beside a piece's view and answers some of its slots. Without a view it does nothing.</summary>
public abstract class PieceController : Component
{
    public TileObjectView? m_view;

    public Figure? Animation => m_view?.Animation;

    protected static GridView? Stage => LevelManager.Instance?.m_gridView;
    protected static ObjectivesPanel? Goals => GameHUD.Instance?.m_objectivesPanel;

    protected sealed override void OnFirstRun()
    {
        m_view = Get<TileObjectView>();
        if (m_view != null)
            FillSlots(m_view);
        else
            OnViewMissing();
    }

    protected abstract void FillSlots(TileObjectView view);

    protected virtual void OnViewMissing()
    {
    }

    /// <summary>Plays once; what has no figure is through at once.</summary>
    protected void Play(string animation, Action completed)
    {
        if (Animation is not { } figure)
        {
            completed();
            return;
        }

        figure.PlayAnimation(animation, false, _ =>
        {
            figure.ClearCompletedHandlers();
            completed();
        });
    }

    protected void PlayThenIdle(string animation) => Play(animation, () => m_view!.OnStartIdle());

    /// <summary>An effect at this piece's place.</summary>
    protected SceneObject? Spawn(Template? template, SceneObject? parent = null) => template.CopyAt(Transform.Position, parent);

    /// <summary>An icon flies from here to the goal, which is told when it arrives; without one or the other it is told at once.</summary>
    protected void FlyToGoal(Template? icon, ObjectiveInfo? goal, Action? arrived)
    {
        if (icon != null && goal != null)
            Spawn(icon)!.GetBelow<FlyingLevelGoal>()!.SetTarget(goal.Object, arrived);
        else
            arrived?.Invoke();
    }

    protected static void PostSound(string name) => AudioWrapper.Instance.PostEvent(name);

    protected static void PostSounds(IEnumerable<string> names)
    {
        foreach (string name in names)
            PostSound(name);
    }
}
