using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.Quests;

/// <summary>The island's way into the season.</summary>
public sealed class SeasonButton : SeasonButtonBase
{
    public static Template Running { get; } = Make<SeasonButton>("Island season", "seasons/season", dress: static button =>
        button.AddCountdown(QuestManager.UpcomingType.Season));

    public static Template Upcoming { get; } = Make<SeasonButton>("Island next season", "seasons/season", dress: static button =>
    {
        button.isUpcomingButton = true;
        button.AddCountdown(QuestManager.UpcomingType.Season);
    });

    public override void OnPressed()
    {
        if (isUpcomingButton || !Quests.IsCurrentCampaignRunning)
            return;
        Sounds.ButtonPress();
        StopSparkling();
        Season.Instance?.Enter("from_island_menus");
        UpdateBadgeCount();
    }

    public override void UpdateBadgeCount()
    {
        if (isUpcomingButton || Quests.CurrentCampaignData is not { } campaign)
            return;
        if (UserPrefs.Instance?.GetInt("SeasonEntered" + campaign.id) == 0)
            Badge.ShowMark();
        else
            Badge.Hide();
    }
}
