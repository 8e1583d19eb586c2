using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Economy;

/// <summary>The card of one of the first six days, with a look for each state.</summary>
public sealed class DailyRewardDay : Component
{
    private readonly DailyRewardItemIcon[] m_rewards = new DailyRewardItemIcon[3];

    public enum State
    {
        STATE_UNCLAIMED = 0,
        STATE_CLAIMED = 1,
        STATE_ACTIVE = 2,
    }

    public static Template Template { get; } = new("Day", static made =>
    {
        var day = made.Add<DailyRewardDay>();
        day.m_rewards[0] = DailyRewardItemIcon.AddCard(made, "Unclaimed", "ui/panel_inner", Color.White);
        day.m_rewards[1] = DailyRewardItemIcon.AddCard(made, "Claimed", "ui/panel_inner", Color.FromHex("D8CBB8"));
        var claimed = day.m_rewards[1].Object;
        claimed.Add(new OpacityGroup { Opacity = 0.62f });
        claimed.AddPicture("Check", "ui/check").Sized(120, 120).At(0, 10);
        day.m_rewards[2] = DailyRewardItemIcon.AddCard(made, "Active", "gifts/card_today", Color.White);
        day.m_rewards[2].Breathing(0.025f);
    }, isRect: true);

    /// <summary>Each look shows the day's first prize; only the state's is seen.</summary>
    public void SetData(int dayNumber, State state, srv.DailyRewardDay day)
    {
        for (int i = 0; i < m_rewards.Length; i++)
        {
            m_rewards[i].SetData(dayNumber, state, day, 0);
            m_rewards[i].Object.SetActive(i == (int)state);
        }
    }
}
