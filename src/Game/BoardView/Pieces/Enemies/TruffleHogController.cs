/*
 * Makes the boss skill a jump: the animation starts at once, and the view slides to its piece's
 * tile after 2 s, landing at about 2.67 s. Taunts are skipped by completing straight away.
 */
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.BoardView;

/// <summary>Jumps onto other pieces. It has nothing to say between its jumps.</summary>
public sealed class TruffleHogController : BossController
{
    private const float TakeOff = 2;
    private const float JumpTime = 0.67f;

    public override void TauntAnim(TileObjectView? attackedView, Action onComplete) => onComplete();

    public override void CastSkillAnim(TileObjectView? attackedView, Action onComplete)
    {
        PostSound(m_audioEventSkill);
        PlayOnceThenIdle(m_animSkill);
        Object.Delay(TakeOff, () =>
        {
            PostSound(m_audioEventSkillLofi);
            // Runs at take-off, so the caller goes on while the boss is still in the air.
            onComplete();
        });
        TweenToTarget();
    }

    /// <summary>The rules have moved the piece already.</summary>
    private void TweenToTarget()
    {
        var view = m_view!;
        view.Transform.LocalPosition = view.Transform.LocalPosition with { Z = 0 };
        // Takes the view's Z after the reset above, so the slide runs in X and Y.
        var target = Stage!.GetTilePosition(view.TileObject!) with { Z = view.Transform.Position.Z };
        view.Object.Move(target, JumpTime).SetDelay(TakeOff).OnComplete(() =>
        {
            EventManager.SendSimpleEvent(Events.HulvarLanded);
            PictureShake.Start(World);
            view.RefreshPosition();
        });
    }
}
