/*
 * Plays the hide animation for an enemy through the view's hide and cancel slots; m_isHiding lets
 * one hiding run at a time, and a repeated start or stop does nothing.
 */
using Plumora.Engine;

namespace Plumora.Game.BoardView;

/// <summary>An enemy that dives out of sight until it attacks.</summary>
public sealed class HideControllerBase : PieceController
{
    public string m_animHide = "";
    public string m_audioEventOnEnemyHide = "";

    private bool m_isHiding;
    private TrackEntry? m_trackHiding;

    public void StartHiding()
    {
        if (m_isHiding)
            return;
        m_isHiding = true;
        PostSound(m_audioEventOnEnemyHide);
        m_view!.DisableWave();
        m_trackHiding = Animation!.SetAnimation(0, m_animHide, false);
        m_trackHiding.Ended += _ => StopHiding();
        m_trackHiding.Completed += _ => StopHiding();
    }

    public void StopHiding()
    {
        if (!m_isHiding)
            return;
        // Ended, Completed and a cancel all lead here; clearing the handlers keeps an old track
        // from stopping a later hiding.
        m_trackHiding?.ClearHandlers();
        Animation!.IsVisible = true;
        m_isHiding = false;
        m_trackHiding = null;
    }

    protected override void FillSlots(TileObjectView view)
    {
        view.OnEnemyHide = StartHiding;
        view.OnEnemyCancelHiding = StopHiding;
    }
}
