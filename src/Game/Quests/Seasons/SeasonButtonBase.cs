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

    private readonly Template m_unlockParticles = ParticleEffect.Template("season_unlocked", isRect: true);
    private SceneObject? m_particlesInstance;
    private bool m_hasRun;

    protected static QuestManager Quests => QuestManager.Instance!;

    public virtual void UpdateBadgeCount()
    {
    }

    /// <summary>Its campaign has just been announced: it sparkles until it is pressed.</summary>
    public void Unlock()
    {
        StopSparkling();
        m_particlesInstance = m_unlockParticles.Copy(Face);
        m_particlesInstance.Transform.LocalPosition = default;
    }

    protected void StopSparkling()
    {
        m_particlesInstance?.Remove();
        m_particlesInstance = null;
    }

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
        Refresh();
        EventManager.ConnectFor(this, Events.CampaignEntered, UpdateBadgeCount);
        // The server may know another campaign by now.
        EventManager.ConnectFor(this, Events.InventoryUpdate, Refresh);
    }

    protected virtual void Refresh() => UpdateBadgeCount();

    protected override void OnEnabled()
    {
        if (m_hasRun)
            Refresh();
    }

    /// <summary>Its time has come, since it was taken away while the rest of the island stays: the server knows what has begun.</summary>
    protected override void OnDisabled()
    {
        if (m_hasRun && isUpcomingButton && Object is { IsAlive: true, ActiveSelf: false })
            IslandMenus.Instance?.RequestCampaignDataUpdate();
    }
}
