using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Island;

/// <summary>Moves when a hatchling runs into it.</summary>
public sealed class DecoAnimatorController : Component, IContactListener
{
    public Animator m_animator = null!;
    public string m_triggerName = "";
    public string m_audioEvent = "";

    /// <summary>For as long as the hatchling stays, and so it moves. Without one it moves once for each visit.</summary>
    public string m_onStayAudioEvent = "";

    public void TriggerEffect()
    {
        m_animator.SetTrigger(m_triggerName);
        AudioWrapper.Instance.PostEvent(m_audioEvent, Object);
    }

    public void OnContactBegin(in Contact contact)
    {
        if (contact.Object.Tag == RoomTags.Hatchling)
            TriggerEffect();
    }

    public void OnContactStay(in Contact contact)
    {
        if (m_onStayAudioEvent.Length == 0 || !contact.IsTrigger || contact.Object.Tag != RoomTags.Hatchling)
            return;
        m_animator.SetTrigger(m_triggerName);
        if (!AudioWrapper.Instance.isEventActive(m_onStayAudioEvent, Object))
            AudioWrapper.Instance.PostEvent(m_onStayAudioEvent, Object);
    }
}
