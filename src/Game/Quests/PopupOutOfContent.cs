using Plumora.Game.App;
using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.Quests;

/// <summary>All levels of the saga are won: when there will be more, and what to play until then.</summary>
public sealed partial class PopupOutOfContent : PopupBase
{
    private int m_daysUntil;

    public void OnEventButtonPressed()
    {
        if (IsClosing)
            return;
        Sounds.ButtonPress();
        GameAnalytics.UIAction("out_of_content_events_button", "click", "open_quest", "from_island_menus");
        if (IsOpened)
            Close();
        // From the island, so that the last level of the saga isn't taken for one of the quest's.
        if (QuestManager.Instance?.GetActiveCompleteLevelsQuest() is { } quest)
            GameManager.Instance!.GoToQuestIsland(quest, resetLastLevelResult: true, hasComeFromLevel: false);
    }

    protected override void UpdateView()
    {
        base.UpdateView();
        m_buttonText.SetText(QuestManager.Instance is { IsCurrentCampaignRunning: true } ? "TID_BTN_PLAY_EVENT" : "TID_BTN_OK");
        var next = (GameConfig.ComingSoon?.items ?? []).Where(static item => item.comingSoonType == ComingSoonType.Levels && item.timestamp > TimeUtils.UtcNowSecondsSinceEpoch)
            .MinBy(static item => item.timestamp);
        m_comingSoonView.SetActive(next != null);
        m_fallbackView.SetActive(next == null);
        if (next == null)
            return;
        m_daysUntil = Math.Max(1, (int)(TimeUtils.Epoch.AddSeconds(next.timestamp) - GameProgress.Instance!.ServerUtcNow).TotalDays);
        UpdateText();
    }

    protected override void OnLocalizationReloaded(LocalizationReloaded reloaded)
    {
        base.OnLocalizationReloaded(reloaded);
        UpdateText();
    }

    private void UpdateText() => m_comingSoonText.Text = m_daysUntil < 2 ? Localizer.Localize("TID_1_DAY") : StringUtils.Format(Localizer.Localize("TID_X_DAYS"), m_daysUntil);
}
