/*
 * Hooks a boss into its board view: FillSlots hands the view handlers for damage, attack,
 * vanishing and drowning, and the view calls them. A hit updates the counter and skin, then plays
 * an animation that leads either to the idle slot or, once health has sunk to the red threshold,
 * to the anger animation. An attack goes through Execute, which gives a pending anger some time
 * before it taunts or casts. PlayOnce is the shared path for one-shot animations, and
 * m_waitingAngryAnim ties hits and attacks together. Subclasses override TauntAnim and
 * CastSkillAnim.
 */
using System.Collections;
using System.Numerics;
using Plumora.Board;
using Plumora.Engine;

namespace Plumora.Game.BoardView;

/// <summary>A boss: it shows its wounds, loses its temper once, taunts, strikes and goes down.</summary>
public class BossController : PieceController
{
    protected const float SkillTime = 1.69f;
    private const float AngerPause = 0.1f;
    /// <summary>
    /// Caps the wait in IE_Execute at 15 pauses of 0.1 s, about 1.5 s, so a lost anger animation
    /// can't hold up the attack.
    /// </summary>
    private const int MostAngerPauses = 15;

    public string m_animHit = "";
    public string m_animDie = "";
    public string m_animAngry = "";
    public string m_animTaunt = "";
    public string m_animSkill = "";
    public string m_audioEventHit = "boss_hit";
    public string m_audioEventDie = "boss_defeat";
    public string m_audioEventAngry = "boss_angry";
    public string m_audioEventTaunt = "boss_laugh";
    public string m_audioEventSkill = "boss_skill";
    public string m_audioEventSkillLofi = "boss_skill_lofi";

    /// <summary>From the most damaged look to the unhurt one.</summary>
    public List<string> m_skins = [];
    public Template? m_particles;
    public Template? m_flyingLevelGoal;

    /// <summary>The goal counts a boss as one piece, so its hits are told beside it.</summary>
    public Label? m_hitsLeft;

    private bool m_executedAngryAnim;
    /// <summary>
    /// Set by the hit that reaches the threshold and held until the anger animation completes or
    /// IE_Execute stops waiting.
    /// </summary>
    private bool m_waitingAngryAnim;
    private bool m_isDie;

    public string AnimSkill => m_animSkill;
    public string AudioEventSkill => m_audioEventSkill;
    public string AudioEventSkillLofi => m_audioEventSkillLofi;

    /// <summary>He has been hit, and everybody should see it.</summary>
    public bool IsReeling => m_view!.GetCurrentAnimationName() is { } now && (now == m_animHit || now == m_animAngry);

    public virtual void TauntAnim(TileObjectView? attackedView, Action onComplete)
    {
        PostSound(m_audioEventTaunt);
        PlayOnceThenIdle(m_animTaunt);
        // Runs on a timer, not on the animation's end, because a later PlayOnce would drop the
        // completion handler and onComplete with it.
        Object.Delay(SkillTime, onComplete);
    }

    public virtual void CastSkillAnim(TileObjectView? attackedView, Action onComplete)
    {
    }

    public void OnBossDamaged(int current, int maximum, int redState)
    {
        if (m_isDie)
            return;
        ShowHitsLeft(current);
        ShowWounds(current, maximum);
        PostSound(m_audioEventHit);
        // Playing the hit again would clear the handler that leads to the anger, so hits in this
        // phase change the counter, skin and sound but not the animation.
        if (m_waitingAngryAnim)
            return;
        // With redState 3, a hit that leaves 3 or fewer sets this, unless the anger has been
        // played.
        m_waitingAngryAnim = current <= redState && !m_executedAngryAnim;
        PlayOnce(m_animHit, () =>
        {
            // OnBossDeath doesn't clear handlers, so this one may still fire after death and must
            // not start anger or idling over it.
            if (m_isDie)
                return;
            if (m_waitingAngryAnim)
                GetAngry();
            else
                m_view!.OnStartIdle();
        });
    }

    public void Execute(TileObjectView? attackedView, Action onComplete) => StartRoutine(IE_Execute(attackedView, onComplete));

    public void OnBossDeath(Action? onInGridAnimationFinished, Action? onAnimationFinished)
    {
        m_isDie = true;
        ShowHitsLeft(0);
        PostSound(m_audioEventDie);
        Animation!.SetAnimation(0, m_animDie, false);
        Object.Delay(Animation.LengthOf(m_animDie), () =>
        {
            m_view!.Object.Remove();
            PictureShake.Start(World);
            if (Spawn(m_particles) is { } particles)
            {
                particles.Transform.Position += new Vector3(1, 0.5f, 0);
                particles.Transform.LocalScale += new Vector3(3, 2, 1);
            }

            FlyToGoal(m_flyingLevelGoal, Goals?.GetBossObjective(m_view.TileObject!.TileObjectType), onAnimationFinished);
            onInGridAnimationFinished?.Invoke();
        });
    }

    protected override void FillSlots(TileObjectView view)
    {
        view.OnBossDamaged = OnBossDamaged;
        view.OnDisappear = OnBossDeath;
        // Bosses stand over water and are beaten there; none of them sinks.
        view.OnDrown = OnBossDeath;
        view.OnEnemyAttack = Execute;
        if (view.TileObject is BossTileObject boss)
            ShowHitsLeft(boss.CurrentHP);
    }

    protected override void OnViewMissing() => Log.Error($"{GetType().Name} :: tileObjectView is missing");

    protected void PlayOnceThenIdle(string animation) => PlayOnce(animation, () => m_view!.OnStartIdle());

    /// <summary>Starts anew even when the same animation plays already.</summary>
    private void PlayOnce(string animation, Action completed)
    {
        var figure = Animation!;
        figure.ClearCompletedHandlers();
        figure.SetAnimation(0, animation, false);
        figure.Completed += _ =>
        {
            // Clearing before the call lets the callback start another PlayOnce, whose new handler
            // would otherwise be wiped.
            figure.ClearCompletedHandlers();
            completed();
        };
    }

    private void ShowHitsLeft(int hits)
    {
        if (m_hitsLeft is not { } label)
            return;
        label.Text = hits.ToString();
        label.Object.Parent!.SetActive(hits > 0);
        label.Object.Transform.SetScale(1.5f);
        label.Object.ScaleTo(1, 0.4f).SetEase(Ease.OutBack);
    }

    private void ShowWounds(int current, int maximum)
    {
        if (m_skins.Count == 0)
            return;
        float share = (float)current / maximum;
        float percent = share * 100;
        // Twenty percent per skin: 50 of 100 gives 2.5, rounded up to 3, so index 2. Zero health
        // gives -1, which the clamp lifts to 0, and a short list caps full health at its last
        // skin.
        int band = (int)MathF.Ceiling(percent / 20) - 1;
        Animation!.SetSkin(m_skins[Math.Clamp(band, 0, m_skins.Count - 1)]);
        Animation.SetSetupPose();
    }

    private void GetAngry()
    {
        m_executedAngryAnim = true;
        PostSound(m_audioEventAngry);
        PlayOnce(m_animAngry, () =>
        {
            m_waitingAngryAnim = false;
            m_view!.OnStartIdle();
        });
    }

    private IEnumerator IE_Execute(TileObjectView? attackedView, Action onComplete)
    {
        for (int i = 0; i < MostAngerPauses && m_waitingAngryAnim; i++)
            yield return Wait.Seconds(AngerPause);
        m_waitingAngryAnim = false;
        if (attackedView == null)
            TauntAnim(attackedView, onComplete);
        else
            CastSkillAnim(attackedView, onComplete);
    }
}
