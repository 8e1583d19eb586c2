using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Island;
using Plumora.Game.LiveEvents;

namespace Plumora.Game.Quests;

/// <summary>Leads into the running campaign, or counts down to the next one. "!" marks one that the player has never opened.</summary>
public abstract class SeasonButtonBase : EventButton
{
    /// <summary>Stands for the campaign that comes next; there is nothing to open yet.</summary>
    public bool isUpcomingButton;

    private bool m_hasRun;

    public virtual void UpdateBadgeCount()
    {
    }

    protected static QuestManager Quests => QuestManager.Instance!;

    /// <summary>Below the icon: to the running campaign's end, or to the next one's beginning.</summary>
    protected void AddCountdown(QuestManager.UpcomingType type)
    {
        var label = Face.AddLabel("Time", "", 30, Kit.Cream).At(0, -62).Sized(150, 40).Outlined(Kit.Brown, 6);
        label.Wrap = false;
        if (isUpcomingButton)
        {
            Face.AddPicture("Clock", "icons/clock").At(38, -26).Sized(44, 44);
            label.Object.Add(new SeasonUpcomingTimer { m_upcomingType = type });
        }
        else
        {
            label.Object.Add<CampaignTimer>();
        }
    }

    protected override void OnFirstRun()
    {
        m_hasRun = true;
        // Quests count what their path hasn't shown yet.
        LevelsQuestSceneController.ReadCurrentSavedProgress();
        UpdateBadgeCount();
        EventManager.ConnectFor(this, Events.CampaignEntered, UpdateBadgeCount);
    }

    protected override void OnEnabled()
    {
        if (m_hasRun)
            UpdateBadgeCount();
    }

    /// <summary>Its time has come, since it was taken away while the rest of the island stays: the server knows what has begun.</summary>
    protected override void OnDisabled()
    {
        if (m_hasRun && isUpcomingButton && Object is { IsAlive: true, ActiveSelf: false })
            IslandMenus.Instance?.RequestCampaignDataUpdate();
    }
}
