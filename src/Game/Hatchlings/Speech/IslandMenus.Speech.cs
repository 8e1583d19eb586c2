using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Hatchlings;

namespace Plumora.Game.Island;

public sealed partial class IslandMenus
{
    /// <summary>Somebody of the room says something for these seconds.</summary>
    public SpeechBubble ShowSpeechBubble(string text, Sprite? icon, SceneObject? sourceHead, SceneObject? source, float showTime)
    {
        AudioWrapper.Instance.PostEvent("hatchling_speechbubble");
        if (source?.Get<HatchlingBT>()?.Config is { m_temper.Length: > 0 } config)
            AudioWrapper.Instance.PostEvent("hatchling_voice_" + config.m_temper, source);
        if (source != null)
            Interrupt(source);
        var bubble = SpeechBubble.Template.Copy<SpeechBubble>(Object);
        bubble.SourceHead = sourceHead;
        bubble.Source = source;
        bubble.SetText(text);
        bubble.SetIcon(icon);
        bubble.Object.Delay(showTime, bubble.HideAndDestroy);
        return bubble;
    }

    /// <summary>Who goes on talking has said the last thing: two bubbles at one beak can't be read.</summary>
    private void Interrupt(SceneObject speaker)
    {
        foreach (var child in Object.Children)
        {
            if (child.Get<SpeechBubble>() is { } bubble && bubble.Source == speaker)
                bubble.HideAndDestroy();
        }
    }
}
