using Plumora.Game.Framework;
using Plumora.Game.Hatchlings;
using Plumora.Game.Island;
using Plumora.Game.Player;
using srv;

namespace Plumora.Game.Quests;

/// <summary>Whose adventure it is, and who looks on.</summary>
public sealed partial class PopupSeasonInfo
{
    private static readonly string[] m_side1HatchlingAnimation = ["LOOP_IDLE", "LOOP_DANCE", "LOOP_SING_2_PLAYFUL"];
    private static readonly string[] m_side2HatchlingAnimation = ["LOOP_IDLE", "LOOP_DANCE2", "LOOP_SING_5_ENTHUSIASTIC"];

    private void SetupHatchlings(CampaignData campaign)
    {
        m_hatchlingId = "";
        var stars = new[] { m_currentSeasonalHatchling, m_fillerHatchling, m_side1Hatchling, m_side2Hatchling };
        foreach (var star in stars)
            star.Object.SetActive(false);
        m_nextHatchlingInfo.SetActive(false);
        if (campaign.IsOffSeason && !campaign.IsHatchlingOffSeason || IslandData.Instance?.GetHatchlingInfo(campaign.hatchlingId) is not { } hatchling)
            return;
        m_hatchlingId = campaign.hatchlingId;
        bool isFiller = m_style == Style.HatchlingOffSeason;
        (isFiller ? m_fillerHatchlingNameTitle : m_currentHatchlingNameTitle)
            .SetText(() => StringUtils.Format(Localizer.Localize("TID_QUEST_HUB_BANNER_HATCHLING_ADVENTURE"), hatchling.config.DisplayName));
        DragLogic.TakeIn(m_hatchlingId);
        var shown = isFiller ? m_fillerHatchling : m_currentSeasonalHatchling;
        Show(shown, hatchling);
        shown.Idle();
        if (isFiller)
            return;
        ShowNext(QuestManager.Instance?.GetNextCampaign());
        foreach (var (place, neighbour) in CampaignScreen.FindNeighbours(campaign).Index())
        {
            var (side, animations) = place == 0 ? (m_side1Hatchling, m_side1HatchlingAnimation) : (m_side2Hatchling, m_side2HatchlingAnimation);
            Show(side, neighbour);
            side.SetAnimation(0, animations[LookRandom.Next(animations.Length)], true);
        }
    }

    private void ShowNext(NextCampaign? next)
    {
        if (next is not { roomId.Length: > 0, hatchlingId.Length: > 0 } || IslandData.Instance!.GetHatchlingInfo(next.hatchlingId) is not { } hatchling)
            return;
        m_nextHatchlingInfo.SetActive(true);
        m_nextHatchlingName.SetText(hatchling.config.m_displayNameId);
        m_nextHatchlingImage.Sprite = HatchlingThumbnailCache.Instance?.GetThumbnail(next.hatchlingId, "");
    }

    private static void Show(SkeletonHatchlingGraphic shown, HatchlingInfo hatchling)
    {
        shown.Object.SetActive(true);
        shown.SetHatchling(hatchling, Inventory.Instance?.GetHatchlingItem(hatchling.stringId)?.outfitId);
    }
}
