/*
 * Hides the whole list with each press and then shows at most one entry. m_index names the entry
 * that comes next, and m_active tells whether one is showing.
 */
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Island;

/// <summary>Shows one of several things at a time: the next one with each press, or with every other press nothing.</summary>
public sealed class DecoSwitcher : Component
{
    private int m_index;
    private bool m_active;

    public bool m_toggle;
    public List<SceneObject> m_decoList = [];
    public string m_audioEvent = "";
    public string m_toggledOnAudioEvent = "";
    public string m_toggledOffAudioEvent = "";

    public void SwitchDeco()
    {
        AudioWrapper.Instance.PostEvent(m_audioEvent);
        // An empty list has to stop here, before the indexing and the remainder by its count.
        if (m_decoList.Count == 0)
            return;
        foreach (var thing in m_decoList)
            thing.SetActive(false);
        if (!m_toggle)
        {
            m_decoList[m_index].SetActive(true);
            m_active = true;
            // Wraps round: three things come as 0, 1, 2, 0.
            m_index = (m_index + 1) % m_decoList.Count;
            return;
        }

        // The press that hides also moves on, so the following press shows the next thing.
        if (m_active)
            m_index = (m_index + 1) % m_decoList.Count;
        else
            m_decoList[m_index].SetActive(true);
        AudioWrapper.Instance.PostEvent(m_active ? m_toggledOffAudioEvent : m_toggledOnAudioEvent);
        m_active = !m_active;
    }
}
