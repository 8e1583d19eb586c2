/*
 * Throws something from an enemy at another piece and reports when it lands. OnCreate prepares the
 * projectile from the goo picture; Execute plays the attack and waits for its event or its end,
 * whichever comes first, before StartProjectile throws. After m_duration,
 * OnAttackAnimationComplete calls back, lands the projectile and shows the hit. Without a target
 * or a projectile, FailAttack plays the failure and still calls back. The target and the callback
 * stay in fields between these steps, so one attack has to finish before the next starts.
 */
using System.Numerics;
using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.BoardView;

/// <summary>An enemy that throws or spits. What it throws leaves at the animation's event, or at its end at the latest.</summary>
public sealed class AttackSnakeController : AttackControllerBase
{
    private static readonly Vector2 s_half = new(0.5f);

    public Picture? m_spriteFlyingGoo;
    public string m_launchAudioEvent = "";
    public string m_hitAudioEvent = "";
    public string m_soundOnThrowFail = "";
    public string m_animReload = "";
    public string m_animAttackFailed = "";
    public Template? m_particlesOnProjectileLanded;
    public float m_duration;
    public float m_minScale;
    public float m_maxScale;
    public float m_scaleCoeff;
    public float m_projectileTargetAngle = 180;

    private Vector3 m_defaultProjectilePos;
    private ThrownThing? m_projectile;

    public override void Execute(TileObjectView? attackedView, Action onComplete)
    {
        m_attackedTileObject = attackedView;
        m_onComplete = onComplete;
        if (attackedView == null || m_projectile == null)
        {
            FailAttack();
            return;
        }

        var figure = Animation!;
        figure.SetSetupPose();
        figure.SetAnimation(0, m_animAttack, false);
        figure.EventRaised += OnAttackSpit;
        figure.Ended += OnAttackSpitEnd;
        // Holds the target's picture as it is until the projectile lands;
        // OnAttackAnimationComplete lifts this whoever the attacker was.
        if (m_view!.TileObject!.TileObjectType == TileObject.Type.Enemy4)
            attackedView.m_disableSpriteUpdate = true;
    }

    protected override void OnCreate()
    {
        if (m_spriteFlyingGoo == null)
            return;
        m_defaultProjectilePos = m_spriteFlyingGoo.Transform.LocalPosition;
        m_projectile = ThrownThing.Of(m_spriteFlyingGoo, m_minScale, m_maxScale, m_scaleCoeff);
    }

    private void OnAttackSpit(TrackEntry entry, FigureEvent raised)
    {
        if (raised.Name.Equals("attack", StringComparison.OrdinalIgnoreCase))
            StartProjectile();
    }

    private void OnAttackSpitEnd(TrackEntry entry)
    {
        if (entry.Name == m_animAttack)
            StartProjectile();
    }

    private void StartProjectile()
    {
        // Both handlers go first; otherwise a throw at the event would be followed by another when
        // the animation ends.
        Animation!.ClearEndedHandlers();
        Animation.ClearEventHandlers();
        AudioWrapper.Instance.PostEvent(m_launchAudioEvent, Object);
        var attacker = m_view!.TileObject;
        var target = m_attackedTileObject!.PlaceOnBoard;
        // For a target at (3, 4) a lava lizard aims at (3.5, 4.5), a snake at (2.5, 3.5) and
        // others at (3, 4) itself.
        if (attacker is LavaLizardTileObject)
            target += s_half;
        else if (attacker is SnakeTileObject)
            target -= s_half;
        m_projectile!.Throw(m_defaultProjectilePos, m_view.PlaceOnBoard, target, m_duration, m_projectileTargetAngle);
        // The same m_duration times the flight and the follow-up, so the hit shows as the
        // projectile arrives.
        Object.Delay(m_duration, OnAttackAnimationComplete);
    }

    private void OnAttackAnimationComplete()
    {
        var attacked = m_attackedTileObject!;
        // Allowed again before the callback, so that what it does to the piece can already change
        // the sprite.
        attacked.m_disableSpriteUpdate = false;
        m_onComplete?.Invoke();
        if (m_animReload.Length == 0)
            m_view!.OnStartIdle();
        else
            PlayThenIdle(m_animReload);
        m_projectile!.Land();
        AudioWrapper.Instance.PostEvent(m_hitAudioEvent, Object);
        if (m_view!.TileObject is SnakeTileObject && attacked.IsAlive)
        {
            attacked.RefreshGoo(false);
            attacked.RefreshWave();
        }

        m_particlesOnProjectileLanded.CopyAt(attacked.Transform.Position + new Vector3(s_half, 0));
    }

    private void FailAttack()
    {
        PostSound(m_soundOnThrowFail);
        Animation!.SetAnimation(0, m_animAttackFailed, false);
        // The caller waits for this callback, so a failed attack must make it too, here once the
        // animation has had its time.
        Object.Delay(Animation.LengthOf(m_animAttackFailed), () =>
        {
            m_onComplete?.Invoke();
            m_view!.OnStartIdle();
        });
    }
}
