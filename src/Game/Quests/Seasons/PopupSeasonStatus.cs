using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Hatchlings;
using Plumora.Game.Player;

namespace Plumora.Game.Quests;

/// <summary>Announces a season, with the one whom it is about and two who live in its room.</summary>
public class PopupSeasonStatus : PopupSeasonStatusBase
{
    private readonly SkeletonHatchlingGraphic?[] m_sides = new SkeletonHatchlingGraphic?[2];
    private SkeletonHatchlingGraphic m_mainHatchling = null!;

    public static PopupTemplate Template { get; } = Make<PopupSeasonStatus>("TID_AREA_NAME_SN4", "seasons/bay", static (popup, page) =>
    {
        popup.AddCast(page, hasSides: true);
        popup.m_descText = AddWords(page, "");
    });

    protected HatchlingInfo? MainHatchlingInfo { get; private set; }

    protected Label m_descText { get; set; } = null!;

    protected virtual string MadeUpRoom => "sn4";

    protected string NameOfHatchling => MainHatchlingInfo?.config.DisplayName ?? "";

    public override void DebugOpen()
    {
        MainHatchlingInfo = IslandData.Instance?.GetHatchlingInfo(0);
        MadeUpCampaign.Run(MadeUpRoom, "sn4_h2_nori");
        base.DebugOpen();
    }

    protected virtual void UpdateText()
    {
        if (MainHatchlingInfo != null)
            m_descText.SetText(() => StringUtils.Format(Localizer.Localize("TID_GENERIC_SEASON_INTRO"), NameOfHatchling));
    }

    /// <summary>Whoever stands in the middle is the largest.</summary>
    protected void AddCast(SceneObject page, bool hasSides)
    {
        var stage = StageOf(page);
        for (int i = 0; i < m_sides.Length && hasSides; i++)
            m_sides[i] = stage.AddBox("Side").Anchor(0.5f, 0).Pivot(0.5f, 0).At((i * 2 - 1) * 246, 86).Sized(230, 230).Hidden().Add<SkeletonHatchlingGraphic>();
        m_mainHatchling = stage.AddBox("Main").Anchor(0.5f, 0).Pivot(0.5f, 0).At(0, 46).Sized(340, 340).Add<SkeletonHatchlingGraphic>();
    }

    protected override void OnFirstRun()
    {
        if (QuestManager.Instance?.CurrentCampaignData is { hatchlingId.Length: > 0 } campaign)
        {
            MainHatchlingInfo = IslandData.Instance?.GetHatchlingInfo(campaign.hatchlingId);
            foreach (var (side, neighbour) in m_sides.OfType<SkeletonHatchlingGraphic>().Zip(campaign.IsHatchlingOffSeason ? [] : CampaignScreen.FindNeighbours(campaign)))
                Show(side, neighbour, "LOOP_IDLE");
        }

        if (MainHatchlingInfo != null)
            Show(m_mainHatchling, MainHatchlingInfo, "LOOP_DANCE");
        UpdateText();
    }

    protected override void OnLocalizationReloaded(LocalizationReloaded reloaded)
    {
        base.OnLocalizationReloaded(reloaded);
        UpdateText();
    }

    /// <summary>As the player has dressed them.</summary>
    private static void Show(SkeletonHatchlingGraphic place, HatchlingInfo hatchling, string animation)
    {
        place.Object.SetActive(true);
        string? outfit = Inventory.Instance?.GetHatchlingItem(hatchling.stringId)?.outfitId;
        place.SetHatchling(hatchling, string.IsNullOrEmpty(outfit) ? hatchling.outfits.FirstOrDefault()?.outfitId : outfit);
        place.SetAnimation(0, animation, true);
    }
}
