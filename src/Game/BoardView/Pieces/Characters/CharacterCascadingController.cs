using System.Collections;
using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Level;

namespace Plumora.Game.BoardView;

/// <summary>The fall of a character: it winds up, drops and lands, or splashes.</summary>
public sealed class CharacterCascadingController : PieceController
{
    public string m_animCascading = "";
    public string m_animSettleCascading = "";
    public string m_animCascadingAnticipation = "";
    public string m_animSettleWater = "";
    public string m_animDrowningLoop = "";
    public Template? m_waveParticlesTemplate;

    private Action? m_onAnticipationComplete;
    private Routine? m_anticipation;

    public void OnStartCharacterFallingAnticipation(Action? onComplete)
    {
        m_onAnticipationComplete = onComplete;
        m_anticipation?.Stop();
        float seconds = Animation?.SetAnimation(0, m_animCascadingAnticipation, false).Length ?? 0;
        m_anticipation = StartRoutine(CoWaitUntilFallAnticipationFinished(seconds));
    }

    public void OnStopFallingDown()
    {
        // A short hop can end before its wind-up; it must not start to fall after it has landed.
        if (m_onAnticipationComplete == null)
            m_anticipation?.Stop();
        bool isWater = m_view!.IsOnFloor
            && (LevelManager.Instance?.Grid?.GetIsWaterOrWaterVortex(m_view.ViewTileX, m_view.ViewTileY) ?? false);
        string settle = isWater && m_animSettleWater.Length > 0 ? m_animSettleWater : m_animSettleCascading;
        Animation?.PlayAnimation(settle, false, OnFallingDownComplete, null, false);
        if (isWater && Spawn(m_waveParticlesTemplate) is { } splash)
            splash.Transform.LocalAngles = TileObjectView.LyingFlat;
    }

    public void OnFallingDownComplete(TrackEntry entry)
    {
        var view = m_view!;
        Animation!.ClearCompletedHandlers();
        if ((view.IsInWater || view.IsInWaterVortex)
            && view.TileObject is { IsDisposed: true, DisposeReason: TileObject.DisposeReasons.Drown })
        {
            Animation.PlayAnimation(m_animDrowningLoop, true);
        }
        else
        {
            view.OnStartIdle();
        }
    }

    protected override void FillSlots(TileObjectView view)
    {
        view.OnStopFallingDown = OnStopFallingDown;
        view.OnStartCharacterFallingAnticipation = OnStartCharacterFallingAnticipation;
    }

    private IEnumerator CoWaitUntilFallAnticipationFinished(float anticipationDuration)
    {
        yield return Wait.Seconds(anticipationDuration);
        var completed = m_onAnticipationComplete;
        m_onAnticipationComplete = null;
        completed?.Invoke();
        Animation?.PlayAnimation(m_animCascading, true);
    }
}
