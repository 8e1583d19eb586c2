using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Hatchlings;

namespace Plumora.Game.Quests;

/// <summary>The island's way into an off-season. Where it is about a hatchling, that one looks out of it.</summary>
public sealed class OffSeasonButton : SeasonButtonBase
{
    /// <summary>Whoever it will be is a secret.</summary>
    private const string Filler = "filler";

    private SceneObject m_icon = null!;
    private Picture m_hatchlingIcon = null!;

    public static Template Running { get; } = Make<OffSeasonButton>("Island off-season", "seasons/off_season", dress: static button => button.Dress());

    public static Template Upcoming { get; } = Make<OffSeasonButton>("Island next off-season", "seasons/off_season", dress: static button =>
    {
        button.isUpcomingButton = true;
        button.Dress();
    });

    private (string RoomId, string HatchlingId)? Campaign => isUpcomingButton
        ? Quests.GetNextCampaign() is { } next ? (next.roomId, next.hatchlingId) : null
        : Quests.CurrentCampaignData is { } campaign ? (campaign.roomId, campaign.hatchlingId) : null;

    public override void OnPressed()
    {
        if (isUpcomingButton || !Quests.IsCurrentCampaignRunning)
            return;
        Sounds.ButtonPress();
        StopSparkling();
        Quests.EnterCampaign("from_island_menus");
        UpdateBadgeCount();
    }

    public override void UpdateBadgeCount()
    {
        if (isUpcomingButton || Quests.CurrentCampaignData is not { IsOffSeason: true } campaign)
            return;
        if (OffSeason.HasOffSeasonBeenStarted(campaign.id))
            Badge.Hide();
        else
            Badge.ShowMark();
    }

    public void UpdateIcon()
    {
        if (Campaign is not { } campaign)
            return;
        bool isOfHatchling = campaign is { RoomId: "", HatchlingId.Length: > 0 };
        m_icon.SetActive(!isOfHatchling);
        m_hatchlingIcon.Object.SetActive(isOfHatchling);
        if (!isOfHatchling || campaign.HatchlingId == Filler)
            return;
        HatchlingPictureManager.Instance?.GetHatchlingPicture(
            campaign.HatchlingId, null, (_, picture) => m_hatchlingIcon.Sprite = picture ?? m_hatchlingIcon.Sprite);
    }

    protected override void Refresh()
    {
        UpdateIcon();
        base.Refresh();
    }

    private void Dress()
    {
        m_icon = Face.Find("Icon")!;
        m_hatchlingIcon = Face.AddPicture("Hatchling", "icons/hatchling").Sized(112, 112).At(0, 10);
        m_hatchlingIcon.PreserveAspect = true;
        m_hatchlingIcon.Object.SiblingIndex = m_icon.SiblingIndex;
        m_hatchlingIcon.Hidden();
        AddCountdown(QuestManager.UpcomingType.OffSeason);
    }
}
