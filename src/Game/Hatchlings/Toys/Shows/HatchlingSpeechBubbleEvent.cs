using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Island;

namespace Plumora.Game.Hatchlings;

/// <summary>A hatchling says something for as long as this lasts.</summary>
public sealed class HatchlingSpeechBubbleEvent : CutsceneAction
{
    /// <summary>A text, or the name of a show about which the room has several.</summary>
    public string text = "";

    public Sprite? icon;
    public Sprite? icon2;

    protected override void Trigger(SceneObject? actor)
    {
        if (actor?.Get<HatchlingBT>() is not { } speaker || IslandMenus.Instance is not { } menus)
            return;
        string said = SimManager.Instance?.SpeechData.GetShowItem(text)?.LocalizedText ?? Localizer.Localize(text);
        if (speaker.Config is { } config)
            said = said.Replace("<name>", config.DisplayName, StringComparison.Ordinal);
        menus.ShowSpeechBubble(said, icon, speaker.SpeechOffset, actor, Duration).SetIcon2(icon2);
        SimManager.Instance?.QuietFrom = World.Time.Time + Duration;
    }
}
