using System.Collections;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Player;
using srv;

namespace Plumora.Game.Quests;

/// <summary>How far the campaign's quests have brought the player towards its great chest.</summary>
public sealed partial class SeasonTrack : Component
{
    /// <summary>Readable on light and on dark ground.</summary>
    private const string WarningColor = "#F0862E";

    private const float SecondsUntilCounted = 0.05f;

    private readonly List<TrackRewardEntry> m_markers = [];
    private CampaignData? m_campaignData;
    private SeasonTrackMode m_mode;
    private int m_currentTokens;
    private int m_totalTokens;

    public enum SeasonTrackMode
    {
        Idle = 0,
        PlayProgress = 1,
    }

    public int TotalCampaignTokens => m_campaignData?.items.Length ?? 0;

    public int CurrentCampaignTokens => m_campaignData?.items.Count(static item => item.state == QuestState.Rewarded) ?? 0;

    public static string GetChestCounter(int current, int total) =>
        StringUtils.Format(Localizer.Localize("TID_X_QUESTS"), $"{current}/<color={WarningColor}>{total}</color>");

    public void SetData(CampaignData campaignData, SeasonTrackMode mode)
    {
        m_campaignData = campaignData;
        m_mode = mode;
        UpdateModel();
        UpdateView();
    }

    /// <summary>The quest that was just won is counted in front of the player.</summary>
    public void UpdateModel()
    {
        m_totalTokens = TotalCampaignTokens;
        m_currentTokens = Math.Max(0, CurrentCampaignTokens - (m_mode == SeasonTrackMode.PlayProgress ? 1 : 0));
    }

    public void UpdateView()
    {
        if (m_campaignData is not { } campaign)
            return;
        m_chestIcon?.Sprite = Pictures.Get(GameData.Instance?.GetChestData(campaign.IsOffSeason ? ChestType.OffSeasonGrand : ChestType.SeasonGrand)?.icon);
        ShowCounter(m_currentTokens);
        ShowMarkers();
    }

    public IEnumerator CoCompleteQuest()
    {
        if (m_counterBgAnimator.Object.IsActive)
            m_counterBgAnimator.SetTrigger("Pulse");
        yield return Wait.Seconds(SecondsUntilCounted);
        ShowCounter(CurrentCampaignTokens);
        if (m_markers.ElementAtOrDefault(m_currentTokens) is { } next && CurrentCampaignTokens > m_currentTokens)
            StartRoutine(next.CoActivate());
        yield return Wait.Seconds(1);
    }

    private void ShowCounter(int current) => m_counter.SetText(() => GetChestCounter(current, m_totalTokens));

    private void ShowMarkers()
    {
        m_markers.Clear();
        m_markerRow.DestroyAllChildren(immediately: true);
        for (int i = 0; i < m_totalTokens; i++)
        {
            var marker = TrackRewardEntry.Template.Copy<TrackRewardEntry>(m_markerRow);
            marker.SetStartMode(i < m_currentTokens ? TrackRewardEntry.Mode.Active : TrackRewardEntry.Mode.Inactive);
            m_markers.Add(marker);
        }
    }
}
