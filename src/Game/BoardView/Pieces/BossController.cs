using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Level;

namespace Plumora.Game.BoardView;

public class BossController : Component
{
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
    public List<string> m_skins = [];
    public Template? m_particles;
    public Template? m_flyingLevelGoal;

    public virtual void TauntAnim(TileObjectView? attackedView, Action onComplete) => throw new NotImplementedException();
    public virtual void CastSkillAnim(TileObjectView? attackedView, Action onComplete) => throw new NotImplementedException();
}
