using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Economy;

/// <summary>The large card at the end of the week, with several prizes.</summary>
public sealed class DailyRewardDay7 : Component
{
    private const int Prizes = 3;

    private readonly List<Label> m_dayTexts = [];
    private readonly List<DailyRewardItemIcon> m_rewards = [];
    private readonly List<SceneObject> m_bgs = [];

    public static Template Template { get; } = new("Day 7", static made =>
    {
        var day = made.Add<DailyRewardDay7>();
        day.m_bgs.Add(made.AddPicture("Unclaimed", "ui/panel_inner", Color.FromHex("FFE9B8")).Fill().Object);
        day.m_bgs.Add(made.AddPicture("Claimed", "ui/panel_inner", Color.FromHex("D8CBB8")).Fill().Object);
        day.m_bgs.Add(made.AddPicture("Active", "gifts/card_today").Fill().Object);
        day.m_dayTexts.Add(made.AddLabel("Number", "", 52, Kit.Brown).FillTop(70, 30, 20));
        for (int i = 0; i < Prizes; i++)
        {
            var icon = DailyRewardItemIcon.AddIcon(made, 210);
            icon.At((i - (Prizes - 1) / 2f) * 290, -30);
            day.m_rewards.Add(icon);
        }
    }, isRect: true);

    public void SetData(int dayNumber, DailyRewardDay.State state, srv.DailyRewardDay day)
    {
        m_dayTexts.ForEach(label => label.SetText(DailyRewardItemIcon.DayTextId, dayNumber));
        for (int i = 0; i < m_rewards.Count; i++)
        {
            m_rewards[i].Object.SetActive(i < day.rewards.Length);
            if (i < day.rewards.Length)
                m_rewards[i].SetData(dayNumber, state, day, i);
        }

        for (int i = 0; i < m_bgs.Count; i++)
            m_bgs[i].SetActive(i == (int)state);
    }
}
