using Plumora.Engine;

namespace Plumora.Game.Framework;

public sealed class ActivateObjectsGameEventAction : GameEventAction
{
    public SceneObject?[] m_targetObjects = [];
    public bool activate = true;

    /// <summary>Each object turns into the opposite of what it was, and only then there are sounds.</summary>
    public bool toggle;

    public string m_toggledOnAudioEvent = "";
    public string m_toggledOffAudioEvent = "";

    protected override void Act(GameEventHandler handler)
    {
        SceneObject? source = null;
        bool wasAnyOff = false, wasAnyOn = false;
        foreach (var target in m_targetObjects)
        {
            if (target is not { IsAlive: true })
                continue;
            source ??= target;
            wasAnyOn |= target.ActiveSelf;
            wasAnyOff |= !target.ActiveSelf;
            target.SetActive(toggle ? !target.ActiveSelf : activate);
        }

        if (toggle && wasAnyOff)
            Change(m_toggledOffAudioEvent, m_toggledOnAudioEvent, source!);
        if (toggle && wasAnyOn)
            Change(m_toggledOnAudioEvent, m_toggledOffAudioEvent, source!);
    }

    private static void Change(string ended, string begun, SceneObject source)
    {
        AudioWrapper.Instance.StopEvent(ended, source);
        AudioWrapper.Instance.PostEvent(begun, source);
    }
}
