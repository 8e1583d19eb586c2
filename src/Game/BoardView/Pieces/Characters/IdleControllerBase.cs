/*
 * Keeps the idle loop matched to the piece's state. StartIdle is reached through the view's slot
 * when something wants the piece idle again; Choose then picks the animation, and a loop that
 * already runs is left alone. Filling the slot also starts the appearance.
 */
using Plumora.Board;
using Plumora.Game.Framework;

namespace Plumora.Game.BoardView;

/// <summary>Starts the piece's appearance and keeps it breathing. Add it last: it needs all slots filled.</summary>
public sealed class IdleControllerBase : PieceController
{
    private const string DrowningSound = "enemy_drowning";

    public string m_animLoopIdle = "";
    public string m_animIdleFloating = "";
    public string m_animDrowning = "";
    public string m_animStunned = "";

    public void StartIdle()
    {
        var view = m_view!;
        if (Animation is not { } figure)
            return;
        string idle = Choose(view);
        if (view.GetCurrentAnimationName() == idle)
            return;
        figure.ClearCompletedHandlers();
        var entry = figure.SetAnimation(0, idle, true);
        if (m_animDrowning.Length == 0 || idle != m_animDrowning)
            return;
        AudioWrapper.Instance.PostEvent(DrowningSound, Object);
        // The sound lasts as long as this entry, so it stops when another animation takes over the
        // track.
        entry.Ended += _ => AudioWrapper.Instance.StopEvent(DrowningSound, Object);
    }

    protected override void FillSlots(TileObjectView view)
    {
        view.OnStartIdle = StartIdle;
        view.StartAppear();
    }

    /// <summary>
    /// Being stunned goes before water, and floating before drowning; without either of those two
    /// the dry loop serves in water as well.
    /// </summary>
    private string Choose(TileObjectView view)
    {
        if (view.TileObject is EnemyTileObject { IsStunned: true } && view.IsStunned())
            return m_animStunned;
        if (!view.IsInWaterOrWaterVortex)
            return m_animLoopIdle;
        return m_animIdleFloating.Length > 0 ? m_animIdleFloating
            : m_animDrowning.Length > 0 ? m_animDrowning
            : m_animLoopIdle;
    }
}
