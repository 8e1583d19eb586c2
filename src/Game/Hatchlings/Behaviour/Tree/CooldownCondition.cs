using Plumora.Engine;

namespace GameBT;

/// <summary>Succeeds at most once in a number of seconds, which is drawn anew each time. Nodes with one key share their last success.</summary>
public sealed class CooldownCondition(string name, float cooldownMin, float cooldownMax, string blackboardId) : BTCondition(name)
{
    private float m_cooldownTime = LookRandom.Range(cooldownMin, cooldownMax);
    private float m_lastTime;

    protected override Status Update()
    {
        if (blackboardId.Length > 0 && !Tree.Blackboard.TryGet(blackboardId, out m_lastTime))
            m_lastTime = float.MinValue;
        float now = World.Current.Time.Time;
        if (m_cooldownTime >= now - m_lastTime)
            return Status.Failure;
        m_lastTime = now;
        m_cooldownTime = LookRandom.Range(cooldownMin, cooldownMax);
        if (blackboardId.Length > 0)
            Tree.Blackboard.Set(blackboardId, now);
        return Status.Success;
    }
}
