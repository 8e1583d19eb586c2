/*
 * Interrupts an enemy's idle activities for two reasons: a neighbour's interaction, answered once,
 * and a highlighted tile, which loops a panic animation until the highlight goes. Both stop the
 * activities through the view's slots and restart them afterwards, and a stunned enemy takes part
 * in neither.
 */
using Plumora.Board;
using Plumora.Game.Framework;
using Plumora.Game.Level;

namespace Plumora.Game.BoardView;

/// <summary>An enemy answers its neighbour's teasing, and panics when a bird aims at it.</summary>
public sealed class InteractionController : PieceController
{
    private const int PartnerOnLeft = 4;

    /// <summary>The answer to a partner on the right, and to one on the left.</summary>
    public string[] m_animInteractions = [];
    public string m_audioEventOnInteraction = "";
    public string m_animPanicking = "";
    public string m_panickingAudioEvent = "";

    private bool m_isReacting;
    private bool m_isTileHighlighted;

    private bool IsStunned => m_view!.TileObject is EnemyTileObject { IsStunned: true };

    /// <summary>Only what a placed booster would hit counts higher up; a bird passes below.</summary>
    private bool IsReachable => m_view!.TileObject!.Z <= 0
        || GameHUD.Instance is { m_powerUpButton.m_isPlacing: true } or { m_hammerPowerUpButton.m_isPlacing: true };

    public void ReactToInteraction(int direction)
    {
        if (IsStunned || m_animInteractions.Length == 0 || m_isReacting || Animation is not { } figure)
            return;
        m_isReacting = true;
        m_view!.OnStopActivities();
        figure.SetSetupPose();
        // Direction 4 takes entry 0 and every other direction entry 1, so a list that isn't empty
        // needs both.
        var answer = figure.SetAnimation(0, m_animInteractions[direction == PartnerOnLeft ? 0 : 1], false);
        answer.Completed += _ => m_view.OnStartActivities();
        // Activities resume on Completed, but a new reaction has to wait for Ended.
        answer.Ended += _ => m_isReacting = false;
        PostSound(m_audioEventOnInteraction);
    }

    public void TileHighlighted(TileObject.Type type)
    {
        // Noted before the checks, so TileUnhighlighted judges stun and reach afresh when the
        // highlight goes.
        m_isTileHighlighted = true;
        if (IsStunned || !IsReachable)
            return;
        m_view!.OnStopActivities();
        Animation?.SetAnimation(0, m_animPanicking, true);
        AudioWrapper.Instance.PostEvent(m_panickingAudioEvent, Animation?.Object ?? Object);
    }

    public void TileUnhighlighted()
    {
        // An unhighlight without a highlight before it must not restart activities.
        if (!m_isTileHighlighted)
            return;
        m_isTileHighlighted = false;
        if (!IsStunned && IsReachable)
            m_view!.OnStartActivities();
    }

    protected override void FillSlots(TileObjectView view)
    {
        view.OnReactToInteraction = ReactToInteraction;
        view.OnTileHighlighted = TileHighlighted;
        view.OnTileUnhighlighted = TileUnhighlighted;
    }
}
