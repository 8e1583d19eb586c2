using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Level;

namespace Plumora.Game.BoardView;

/// <summary>
/// Plays one recorded event. It is completed when the board may go on, and its animation is completed when nothing
/// moves any more.
/// </summary>
public class GridObjectAction(TileObjectView? view, GridViewEventInfo viewEvent)
{
    protected TileObjectView? m_view = view;
    protected readonly GridViewEventInfo m_viewEvent = viewEvent;
    protected bool m_isStarted;
    protected bool m_isCompleted;
    protected bool m_isAnimationCompleted;

    public bool IsStarted => m_isStarted;
    public bool IsCompleted => m_isCompleted;
    public bool IsAnimationCompleted => m_isAnimationCompleted;
    public bool IsInProgress => m_isStarted && !m_isCompleted;
    public TileObjectView? View => m_view;

    /// <summary>The step of the turn that the action has reached, or -1 when it doesn't pace the playback.</summary>
    public virtual int CurrentTime => -1;

    /// <summary>
    /// What it still plays changes nothing: the board can go on beside it. So it is with what a boss turns into pigs or lands on and
    /// what a mushroom grows over, which is gone for the rules however long it still shows.
    /// </summary>
    public virtual bool IsOnlyForShow => m_viewEvent.m_disposeReason
        is TileObject.DisposeReasons.DestroyedByGrandhog or TileObject.DisposeReasons.DestroyedByTruffleHog or TileObject.DisposeReasons.Mushroom;

    protected virtual void OnStart() { }

    public virtual void Update() { }

    public void Start()
    {
        if (m_isStarted)
            return;
        m_isStarted = true;
        OnStart();
    }

    public void CompleteAnimation()
    {
        m_isCompleted = true;
        m_isAnimationCompleted = true;
    }

    public void ForceCompleteAnimation() => CompleteAnimation();

    /// <summary>Tells the view the cell at the end of the path.</summary>
    public void UpdateViewPosition()
    {
        if (m_view == null || m_viewEvent.m_path is not { Count: > 0 } path)
        {
            Log.Error("GridObjectAction :: can't update view position" + m_view?.Object.Name);
            return;
        }

        m_view.ViewTileX = path[^1].x;
        m_view.ViewTileY = path[^1].y;
    }

    public override string ToString() =>
        $"{m_viewEvent.m_eventType} tileObject {m_viewEvent.m_tileObject?.TileObjectType.ToString() ?? "null"}"
        + $" tile {m_viewEvent.m_tile?.TileType.ToString() ?? "null"} view {m_view?.Object.Name}"
        + $" path {string.Join(",", m_viewEvent.m_path ?? [])}";

    protected static GridView Stage => LevelManager.Instance!.m_gridView;

    protected static ObjectivesPanel? Goals => GameHUD.Instance?.m_objectivesPanel;

    protected static void PostSound(string name, SceneObject? source = null) => AudioWrapper.Instance.PostEvent(name, source);
}
