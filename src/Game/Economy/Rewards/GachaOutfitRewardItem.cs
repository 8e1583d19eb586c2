using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Hatchlings;

namespace Plumora.Game.Economy;

/// <summary>An outfit, worn by the hatchling whom it fits.</summary>
public sealed partial class GachaOutfitRewardItem : Component, IRewardItem
{
    private static readonly string[] s_rarityTexts =
    [
        "TID_OUTFIT_RARITY_LABEL_COMMON", "TID_OUTFIT_RARITY_LABEL_RARE", "TID_OUTFIT_RARITY_LABEL_EPIC", "TID_OUTFIT_RARITY_LABEL_LEGENDARIES",
    ];

    private string m_outfitId = "";

    public UIRect? FlyAwayTarget { get; set; }

    /// <summary>What is told about it beyond its rarity. Setting it shows it.</summary>
    public string Text
    {
        get => m_text.Text;
        set
        {
            m_text.Object.SetActive(true);
            m_text.Text = value;
        }
    }

    /// <summary>The coins that the outfit adds to each level won; they fly off on their own.</summary>
    public SceneObject OutfitBonusIcon { get; private set; } = null!;

    /// <summary>The name of a rarity; empty for any.</summary>
    public static string GetRarityText(OutfitInfo.Rarity2 rarity) =>
        (int)rarity < s_rarityTexts.Length ? Localizer.Localize(s_rarityTexts[(int)rarity]) : "";

    public void SetOutfitInfo(HatchlingInfo? hatchling, string outfitId)
    {
        m_outfitId = outfitId;
        bool isKnown = hatchling != null && outfitId.Length > 0;
        m_unknownGraphic.SetActive(!isKnown);
        m_hatchlingGraphic.Object.SetActive(isKnown);
        OutfitBonusIcon.SetActive(isKnown);
        if (isKnown)
        {
            m_hatchlingGraphic.SetHatchling(hatchling!, outfitId);
            m_hatchlingGraphic.IdleNoLoop();
        }

        UpdateRarityIndicator();
        UpdateText();
    }

    public void AnimateText()
    {
        AudioWrapper.Instance.PostEvent("ui_select");
        m_text.Transform.SetScale(0);
        m_text.Object.ScaleTo(1, 0.4f).SetEase(Ease.OutBounce);
    }

    public void ShowText(bool show)
    {
        m_text.Object.SetActive(show);
        m_rarityBG.SetActive(show);
    }

    /// <summary>For where something stands close below it.</summary>
    public void HideRarity() => m_rarityText.Object.SetActive(false);

    public void UpdateText() => Text = "";

    public void UpdateRarityIndicator()
    {
        if (m_outfitId.Length == 0 || IslandData.Instance?.GetOutfitInfo(m_outfitId) is not { } outfit)
            return;
        ShowRarity(outfit.rarity2);
        m_rarityText.SetText(() => GetRarityText(outfit.rarity2));
        m_outfitBonusText.Text = "+" + outfit.GetCoinBonus();
    }

    protected override void OnCreate() => ShowRarity(OutfitInfo.Rarity2.Any);

    private void ShowRarity(OutfitInfo.Rarity2 rarity)
    {
        for (int i = 0; i < m_rarityBG.Children.Count; i++)
            m_rarityBG.Children[i].SetActive(i == (int)rarity);
    }
}
