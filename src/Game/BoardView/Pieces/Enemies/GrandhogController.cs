/*
 * Casts the boss skill as a one-shot animation with two sounds and reports completion after the
 * fixed SkillTime.
 */
using Plumora.Engine;

namespace Plumora.Game.BoardView;

public sealed class GrandhogController : BossController
{
    public override void CastSkillAnim(TileObjectView? attackedView, Action onComplete)
    {
        PostSound(m_audioEventSkill);
        PostSound(m_audioEventSkillLofi);
        PlayOnceThenIdle(m_animSkill);
        Object.Delay(SkillTime, onComplete);
    }
}
