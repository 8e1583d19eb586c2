using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.Quests;

/// <summary>Announces an off-season in which one hatchling gets new clothes.</summary>
public sealed class PopupHatchlingOffSeasonStatus : PopupSeasonStatus
{
    private Label m_titleText = null!;

    public static new PopupTemplate Template { get; } = Make<PopupHatchlingOffSeasonStatus>("TID_OFF_SEASON_TITLE", "seasons/wardrobe", static (popup, page) =>
    {
        popup.AddCast(page, hasSides: false);
        popup.m_descText = AddWords(page, "");
    });

    protected override string MadeUpRoom => "";

    protected override void OnFirstRun()
    {
        m_titleText = Object.Find("Title")!.GetBelow<Label>()!;
        base.OnFirstRun();
    }

    protected override void UpdateText()
    {
        if (QuestManager.Instance?.CurrentCampaignData is not { IsHatchlingOffSeason: true } || MainHatchlingInfo is not { } hatchling)
            return;
        bool isNew = string.IsNullOrEmpty(Inventory.Instance?.GetHatchlingItem(hatchling.stringId)?.outfitId);
        m_titleText.SetText(() => StringUtils.Format(Localizer.Localize("TID_TITLE_HATCHLING_FILLER_INTRO"), NameOfHatchling));
        m_descText.SetText(() => StringUtils.Format(
            Localizer.Localize(isNew ? "TID_DESCRIPTION_HATCHLING_FILLER_NEW" : "TID_DESCRIPTION_HATCHLING_FILLER_OLD"), NameOfHatchling));
    }
}
