using System.Globalization;
using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.LiveEvents;

/// <summary>The whole way at the sky's edge: the milestones around the player's place, and an arrow at it.</summary>
public sealed class SuperStreakProgressBar : Component
{
    private const float DistanceMilestone = 128;
    private const float Height = 1000;
    private const float Foot = 58;

    /// <summary>High enough for five milestones below, low enough for the next one above.</summary>
    private const float MaxArrowPos = 6 * DistanceMilestone;
    private const float TextStart = 0;
    private const float TextEnd = 7 * DistanceMilestone;
    private const int MilestonesBelow = 5;
    private const int Labels = 8;

    private readonly List<Label> m_stepInfos = [];
    private SceneObject m_arrow = null!;

    public static SuperStreakProgressBar AddTo(SceneObject parent)
    {
        var made = parent.AddPicture("Way", "superStreak/bar").Sized(96, Height).Object;
        var bar = made.Add<SuperStreakProgressBar>();
        var holder = made.AddBox("Numbers").Anchor(0.5f, 0).At(0, Foot).Sized(0, 0);
        for (int i = 0; i < Labels; i++)
        {
            var label = holder.AddLabel("Number", "", 42, Kit.Cream).Sized(86, 56).Outlined(Kit.Night, 6);
            label.BestFit = true;
            bar.m_stepInfos.Add(label);
        }

        // Its tip touches the bar from outside, so that it hides no number.
        bar.m_arrow = holder.AddBox("Arrow").Sized(0, 0);
        bar.m_arrow.AddPicture("Tip", "superStreak/arrow").At(-74, 0).Sized(64, 56).Object.Add(new Sway { Way = new Vector2(6, 0), Seconds = 1.2f });
        return bar;
    }

    public void InitStreakProgress(SuperStreakLogic logic, int streak)
    {
        int index = logic.GetMileStoneIndex(streak);
        float part = DistanceMilestone * (logic.GetHeight(streak) - (index + 1));
        float height = Math.Min(DistanceMilestone * (index + 1) + part, MaxArrowPos);
        m_arrow.Transform.LocalPosition = new Vector3(0, height, 0);
        int first = Math.Max(index - MilestonesBelow, -1);
        for (int i = 0; i < m_stepInfos.Count; i++)
        {
            int milestone = first + i;
            float place = height - part + DistanceMilestone * (milestone - index);
            m_stepInfos[i].Text = logic.GetMilestoneValue(milestone).ToString(CultureInfo.InvariantCulture);
            m_stepInfos[i].Transform.LocalPosition = new Vector3(0, place, 0);
            m_stepInfos[i].Object.SetActive(place <= TextEnd && (milestone >= index || place >= TextStart));
        }
    }
}
