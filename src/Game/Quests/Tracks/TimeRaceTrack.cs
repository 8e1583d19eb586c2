using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Hatchlings;
using Plumora.Game.Player;

namespace Plumora.Game.Quests;

/// <summary>A bar that fills level by level, with the quest's hatchling riding on its end.</summary>
public sealed class TimeRaceTrack : Component, IQuestTrack
{
    public Picture m_fill = null!;
    public SkeletonHatchlingGraphic m_hatchlingGraphic = null!;
    public SceneObject m_fillFlare = null!;
    public float m_fillDuration = 1;
    public float m_fillDelay = 1.5f;
    public Ease m_fillEase = Ease.InOutSine;

    /// <summary>How high the ride is at each part of the way; 1 is the zone's upper edge.</summary>
    public Curve m_hatchlingPosition = new((0, 1), (1, 1));

    public UIRect m_hatchlingZone = null!;

    private CompleteLevelsQuest? m_quest;
    private QuestTrackEvent m_eventToPlay;

    public static Template Template { get; } = new("Bar", static made =>
    {
        made.Sized(780, 170);
        var track = new TimeRaceTrack();
        var bar = made.AddPicture("Bar", "ui/bar_back").Anchor(0.5f, 0).At(0, 50).Sized(740, 60).Object;
        track.m_fill = bar.AddPicture("Fill", "ui/bar_fill_orange").Fill(8, 8, 8, 8);
        track.m_fill.Fill = FillDirection.LeftToRight;
        bar.AddPicture("Goal", "icons/chest").Anchor(1, 0.5f).At(-10, 14).Sized(112, 112);
        var zone = made.AddBox("Way").Anchor(0.5f, 0).At(0, 72).Sized(660, 10);
        track.m_hatchlingZone = zone.Rect;
        track.m_fillFlare = zone.AddBox("Flare").Sized(0, 0).Hidden();
        track.m_fillFlare.AddPicture("Light", "ui/glow", Color.FromHex("FFF3C0")).Sized(190, 190).Breathing(0.2f, 0.2f);
        track.m_hatchlingGraphic = zone.AddBox("Hatchling").Pivot(0.5f, 0).Sized(150, 150).Add<SkeletonHatchlingGraphic>();
        made.Add(track);
    }, isRect: true);

    private float Part => m_quest?.CalculatePercentageCompleted() ?? 0;

    private float PartBefore => m_quest is { Objective.count: > 0 } quest ? Math.Max(0, (quest.Objective.progress - 1f) / quest.Objective.count) : 0;

    public void SetData(CompleteLevelsQuest? quest, QuestTrackEvent eventToPlay)
    {
        (m_quest, m_eventToPlay) = (quest, eventToPlay);
        ShowHatchling();
        Place(eventToPlay == QuestTrackEvent.Completed ? PartBefore : Part);
    }

    public void Play()
    {
        if (m_eventToPlay != QuestTrackEvent.Completed)
            return;
        Object.Delay(m_fillDelay, () =>
        {
            m_fillFlare.SetActive(true);
            World.Tweens.Value(Object, PartBefore, Part, m_fillDuration, Place).SetEase(m_fillEase).OnComplete(() => m_fillFlare.SetActive(false));
        });
    }

    public void Cleanup()
    {
    }

    private void ShowHatchling()
    {
        var hatchling = IslandData.Instance?.GetHatchlingInfo(m_quest?.HatchlingId);
        m_hatchlingGraphic.Object.SetActive(m_eventToPlay != QuestTrackEvent.Completed && hatchling != null);
        if (!m_hatchlingGraphic.Object.ActiveSelf)
            return;
        m_hatchlingGraphic.SetHatchling(hatchling!, Inventory.Instance?.GetHatchlingItem(hatchling!.stringId)?.outfitId);
        if (m_eventToPlay == QuestTrackEvent.Failed)
            m_hatchlingGraphic.Idle();
        else
            m_hatchlingGraphic.DanceSequence(audio: false);
    }

    private void Place(float part)
    {
        m_fill.FillAmount = part;
        var place = new Vector2((part - 0.5f) * m_hatchlingZone.Width, (m_hatchlingPosition.Evaluate(part) - 1) * m_hatchlingZone.Height);
        foreach (var rider in (Transform[])[m_hatchlingGraphic.Transform, m_fillFlare.Transform])
            rider.LocalPosition = new Vector3(place, rider.LocalPosition.Z);
    }
}
