using System.Collections;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Quests;

/// <summary>The levels of a row on one life.</summary>
public sealed class QuestTrack : Component, IQuestTrack
{
    private const float TickSeconds = 2;
    private const float LightSeconds = 3;

    public Template m_itemTemplate = QuestTrackItem.Template;
    public UIRect m_itemsContainer = null!;
    public float m_pulseDelay = 1;
    public string m_audioEventOnLevelCheckbox = "trail_level_ticked";

    private readonly List<QuestTrackItem> m_items = [];
    private QuestTrackEvent m_eventToPlay;
    private Routine? m_pulse;

    public static Template Template { get; } = new("Row", static made =>
    {
        made.Sized(780, 150);
        var row = made.AddRow("Items", 16).Fill();
        made.Add(new QuestTrack { m_itemsContainer = row.Rect });
    }, isRect: true);

    public void SetData(CompleteLevelsQuest? quest, QuestTrackEvent eventToPlay)
    {
        m_eventToPlay = eventToPlay;
        var kept = World.Slot<Kept>();
        if (quest != null)
            kept.Data = QuestTrackData.Of(quest, eventToPlay);
        foreach (var data in kept.Data?.items ?? [])
        {
            var item = m_itemTemplate.Copy<QuestTrackItem>(m_itemsContainer.Object);
            item.SetData(data);
            m_items.Add(item);
        }
    }

    public void Play()
    {
        if (m_eventToPlay == QuestTrackEvent.Demo && m_items.Count > 0)
            m_pulse = StartRoutine(PulseOneAfterTheOther());
        if (m_eventToPlay is not (QuestTrackEvent.Completed or QuestTrackEvent.Failed))
            return;
        for (int i = 0; i < m_items.Count; i++)
        {
            if (!m_items[i].IsActive)
                continue;
            var item = m_items[i];
            if (m_eventToPlay == QuestTrackEvent.Failed)
            {
                item.Object.Delay(TickSeconds, item.Fail);
                continue;
            }

            item.Object.Delay(TickSeconds, () =>
            {
                item.Complete();
                AudioWrapper.Instance.PostEvent(m_audioEventOnLevelCheckbox);
            });
            if (i + 1 < m_items.Count)
                m_items[i + 1].Object.Delay(LightSeconds, m_items[i + 1].Activate);
        }
    }

    public void Cleanup()
    {
        m_pulse?.Stop();
        m_pulse = null;
        for (int i = m_items.Count - 1; i >= 0; i--)
            m_items[i].Object.Remove();
        m_items.Clear();
    }

    private IEnumerator PulseOneAfterTheOther()
    {
        for (int i = 0; ; i = (i + 1) % m_items.Count)
        {
            yield return Wait.Seconds(m_pulseDelay);
            m_items[i].Pulse();
        }
    }

    private sealed class Kept
    {
        public QuestTrackData? Data;
    }
}
