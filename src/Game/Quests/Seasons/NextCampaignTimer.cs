using System.Collections;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.Quests;

/// <summary>Counts the days to the next campaign that the configuration announces. Gone without one, and once it has begun.</summary>
public sealed class NextCampaignTimer : Component
{
    public Label m_countdownText = null!;

    /// <summary>Seen while there is something to count.</summary>
    public SceneObject m_content = null!;

    private bool m_active;
    private DateTime m_targetTime;

    public void UpdateView()
    {
        var left = m_targetTime - GameProgress.Instance!.ServerUtcNow;
        m_active = left > TimeSpan.Zero;
        m_countdownText.Text = m_active ? TimeUtils.TimeLeftToStringFullDays(left) : "";
        m_content.SetActive(m_active);
    }

    protected override void OnFirstRun()
    {
        EventManager.ConnectFor<LocalizationReloaded>(this, _ => UpdateView());
        var next = (GameConfig.ComingSoon?.items ?? [])
            .Where(static item => item.comingSoonType == ComingSoonType.Campaign).MinBy(static item => item.timestamp);
        m_targetTime = DateTime.UnixEpoch.AddSeconds(next?.timestamp ?? 0);
        StartRoutine(CoCountdown());
    }

    private IEnumerator CoCountdown()
    {
        do
        {
            UpdateView();
            yield return Wait.RealSeconds(1);
        }
        while (m_active);
    }
}
