using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Hatchlings;

/// <summary>A sound at its time, on the actor if there is one.</summary>
public sealed class AudioCutsceneEvent : CutsceneEvent
{
    public string m_audioEvent = "";

    protected override void Trigger(SceneObject? actor) => AudioWrapper.Instance.PostEvent(m_audioEvent, actor);
}
