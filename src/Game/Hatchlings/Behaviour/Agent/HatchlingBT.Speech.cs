using Plumora.Engine;
using Plumora.Game.Island;
using Plumora.Game.Player;

namespace Plumora.Game.Hatchlings;

/// <summary>What it says.</summary>
public sealed partial class HatchlingBT
{
    private const float SpeechDelay = 0.16f;
    private const float LineSeconds = 2;
    private const float IdleLineSeconds = 1.6f;

    private readonly List<SimSpeechItem> m_speechItems = [];
    private SimSpeechMonologue? m_speechMonologue;
    private SpeechBubble? m_lastSpeechBubble;
    private float m_lastSpeechTime = float.MinValue;

    /// <summary>A line that still waits for its moment gives way.</summary>
    public void SayText(string text, Sprite? icon, float showTime, Sprite? icon2 = null)
    {
        if (m_isLeavingRoom || GameConfig.Instance is { UseStaticIslandBg: true })
            return;
        SimManager.Instance?.QuietFrom = World.Time.Time + SpeechDelay + showTime;
        m_skelOffset.StopTweens();
        m_skelOffset.Delay(SpeechDelay, () =>
        {
            if (m_isLeavingRoom)
                return;
            var bubble = IslandMenus.Instance?.ShowSpeechBubble(text, icon, m_speechOffset, Object, showTime);
            if (icon2 != null)
                bubble?.SetIcon2(icon2);
        });
    }

    public void SaySpeech(SimSpeechItem? item)
    {
        if (item == null || TutorialBase.IsHatchlingTutorialInProgress)
            return;
        string text = item.LocalizedText;
        if (text.Length > 0 || item.icon != null)
            SayText(text, item.icon, LineSeconds);
        _ = item.effect?.Copy(m_speechOffset);
    }

    /// <summary>There is one line for each emotion: while the room still remembers it, the picture alone says enough.</summary>
    public void SayEmotion(SimSpeechItem.Emotions emotion)
    {
        if (SimManager.Instance is not { } room || room.GetEmotionSpeechItem(emotion) is not { } item)
            return;
        if (room.IsForgotten(item) || item.icon == null)
            SaySpeech(item);
        else if (!TutorialBase.IsHatchlingTutorialInProgress)
            SayText("", item.icon, LineSeconds);
    }

    public void SayRandomSpeechItem(string useCase)
    {
        if (SimManager.Instance?.SpeechData.GetRandomSpeechItem(useCase, m_config?.SpeechGroups ?? []) is { } item)
        {
            SayText(Named(item.LocalizedText), item.icon, IdleLineSeconds);
            return;
        }

        Log.Error($"Failed to get random speech item of {useCase} for hatchling: {m_config?.Name ?? m_hatchlingId}. Wrong setup of speech groups in hatchling config or in speechbubble data!");
    }

    public void SaySpeechMonologueItem()
    {
        if (m_speechMonologue is not { IsFinished: false } monologue)
            return;
        var line = monologue.speech[monologue.index];
        string text = line.LocalizedText.Replace("<first>", m_config?.DisplayName, StringComparison.Ordinal);
        SayText(Named(text), line.icon, LineSeconds);
        monologue.m_lastTime = World.Time.Time;
    }

    /// <summary>A line to say as soon as it may.</summary>
    public void AddSpeechItem(SimSpeechItem? item)
    {
        if (item != null && IsExternalSpeechEnabled)
            m_speechItems.Add(item);
    }

    public bool HasSpeechItems() => m_speechItems.Count > 0 && World.Time.Time - m_lastSpeechTime > LineSeconds;

    public void SaySpeechItem()
    {
        if (m_speechItems.Count == 0)
            return;
        var item = m_speechItems[0];
        m_speechItems.RemoveAt(0);
        SaySpeech(item);
        m_lastSpeechTime = World.Time.Time;
    }

    public void ClearSpeechItems() => m_speechItems.Clear();

    /// <summary>For testers: at once, whatever else keeps it silent.</summary>
    public void DebugSayTextForce(string text, float showTime)
    {
        if (m_lastSpeechBubble is { IsAlive: true })
            m_lastSpeechBubble.Object.RemoveNow();
        m_lastSpeechBubble = IslandMenus.Instance?.ShowSpeechBubble(text, null, m_speechOffset, Object, showTime);
    }

    private string Named(string text) => text.Replace("<name>", m_config?.DisplayName, StringComparison.Ordinal);
}
