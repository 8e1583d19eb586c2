/*
 * Gives the boss two skills. If the attacked piece is already disposed, it plays the swallow and
 * completes at once; otherwise it fires goo at the targets listed by the rules. For goo,
 * CastSkillAnim freezes the targets' sprites, StartProjectile throws one blob per target after 1.2
 * s, and OnAttackAnimationComplete lands it and lifts the freeze through Uncover.
 */
using System.Numerics;
using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.BoardView;

/// <summary>Swallows pieces, or shoots goo at them.</summary>
public sealed class VacuumPigController : BossController
{
    private const float GooDelay = 1.2f;
    private static readonly Vector2 s_aimOffset = new(0.2f, 0.15f);

    public List<Picture> m_listSpriteFlyingGoos = [];
    public string m_launchAudioEvent = "";
    public string m_hitAudioEvent = "";
    public string m_animSkill2 = "";
    public Template? m_particlesOnProjectileLanded;
    public float m_duration;
    public float m_minScale;
    public float m_maxScale;
    public float m_scaleCoeff;
    public float m_projectileTargetAngle = 180;

    private Vector3 m_defaultProjectilePos;

    public string AnimSkill2 => m_animSkill2;

    public override void CastSkillAnim(TileObjectView? attackedView, Action onComplete)
    {
        if (attackedView?.TileObject is { IsDisposed: true })
        {
            PlayOnceThenIdle(m_animSkill);
            PostSound(m_audioEventSkill);
            PostSound(m_audioEventSkillLofi);
            onComplete();
            return;
        }

        PlayOnceThenIdle(m_animSkill2);
        PostSound(m_audioEventSkill);
        var targets = new List<TileObjectView>();
        foreach (var target in (m_view!.TileObject as VacuumPigTileObject)?.GooTargets ?? [])
        {
            if (Stage?.GetTileObjectView(target) is not { } view)
                continue;
            // Holds back the goo look until a blob lands; a view frozen here has to pass through
            // Uncover later.
            view.m_disableSpriteUpdate = true;
            targets.Add(view);
        }

        Object.Delay(GooDelay, () => StartProjectile(targets, onComplete));
    }

    protected override void OnCreate()
    {
        // The first blob's resting place serves as the start for all throws.
        if (m_listSpriteFlyingGoos.Count > 0)
            m_defaultProjectilePos = m_listSpriteFlyingGoos[0].Transform.LocalPosition;
        foreach (var goo in m_listSpriteFlyingGoos)
            ThrownThing.Of(goo, m_minScale, m_maxScale, m_scaleCoeff);
    }

    private void StartProjectile(List<TileObjectView> targets, Action onComplete)
    {
        // Completed handlers stay, for PlayOnceThenIdle still needs its own to return to idle.
        Animation!.ClearEndedHandlers();
        Animation.ClearEventHandlers();
        AudioWrapper.Instance.PostEvent(m_launchAudioEvent, Object);
        if (targets.Count == 0)
        {
            onComplete();
            return;
        }

        for (int i = 0; i < targets.Count; i++)
        {
            var target = targets[i];
            // With 5 targets and 3 blobs, targets 0 to 2 get a throw, and 3 and 4 are uncovered
            // now.
            if (i >= m_listSpriteFlyingGoos.Count)
            {
                // More targets than blobs: the goo shows without one.
                Uncover(target);
                continue;
            }

            var goo = m_listSpriteFlyingGoos[i].Get<ThrownThing>()!;
            goo.Throw(m_defaultProjectilePos, m_view!.PlaceOnBoard, target.PlaceOnBoard - s_aimOffset, m_duration, m_projectileTargetAngle);
            Object.Delay(m_duration, () => OnAttackAnimationComplete(goo, target));
        }

        // Throws run side by side, so one m_duration covers them all, about 1.2 s plus m_duration
        // after the cast.
        Object.Delay(m_duration, onComplete);
    }

    private void OnAttackAnimationComplete(ThrownThing goo, TileObjectView target)
    {
        goo.Land();
        AudioWrapper.Instance.PostEvent(m_hitAudioEvent, Object);
        Uncover(target);
        m_particlesOnProjectileLanded.CopyAt(target.Transform.Position + new Vector3(0.5f, 0.5f, 0));
    }

    private static void Uncover(TileObjectView target)
    {
        // Cleared before the check, so a view that is gone loses its freeze too but isn't
        // refreshed.
        target.m_disableSpriteUpdate = false;
        if (!target.IsAlive)
            return;
        target.RefreshGoo(false);
        target.RefreshWave();
    }
}
