using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Hatchlings;

namespace Plumora.Game.Economy;

/// <summary>One reward of a product: an icon with its amount, a duration, or an outfit.</summary>
public sealed partial class ShopBundleItem : Component
{
    private string m_textId = "";
    private int m_amount = -1;
    private GiftConfig.GiftBucketReward? m_outfitReward;

    /// <summary>A specific outfit tells more when it is tapped.</summary>
    private bool m_isSpecificOutfit;

    public Sprite? Icon
    {
        get => IconImage.Sprite;
        set => IconImage.Sprite = value;
    }

    public Picture IconImage { get; private set; } = null!;

    public string Text
    {
        set
        {
            (m_textId, m_amount) = ("", -1);
            Write(() => value);
        }
    }

    /// <summary>False shows durations as whole hours, in short.</summary>
    public bool MinutesEnabledForUnlimitedLives { get; set; } = true;

    public bool IsMinuteStyle { get; private set; }

    public void TextDescription(string textId, int amount)
    {
        m_textId = textId;
        m_amount = amount;
        UpdateDescription();
    }

    public void UpdateDescription() => Write(() => m_amount == -1 ? m_textId.Length == 0 ? "" : Localizer.Localize(m_textId)
        : MinutesEnabledForUnlimitedLives ? StringUtils.Format(Localizer.Localize(m_textId), m_amount)
        : m_amount + "h");

    public void SetItemType(bool isMinuteStyle, bool changeLayout)
    {
        if (m_outfitAssetContainer != null)
        {
            m_outfitAssetContainer.SetActive(false);
            m_outfitReward = null;
            m_isSpecificOutfit = false;
        }

        if (m_textForMinute == null || m_imageBlip == null)
            IsMinuteStyle = false;
        else if (changeLayout)
            SetMinuteStyle(isMinuteStyle);
        else
            SetMinuteStyleNotChangeLayout(isMinuteStyle);
    }

    public void SetMinuteStyle(bool isMinuteStyle)
    {
        SetMinuteStyleNotChangeLayout(isMinuteStyle);
        var anchor = new Vector2(isMinuteStyle ? 0.5f : 0, 0.5f);
        IconImage.Anchor(anchor.X, anchor.Y).Pivot(anchor.X, anchor.Y).At(0, 0.5f);
    }

    public void SetMinuteStyleNotChangeLayout(bool isMinuteStyle)
    {
        IsMinuteStyle = isMinuteStyle;
        m_text.Object.SetActive(!isMinuteStyle);
        m_imageBlip?.Object.SetActive(!isMinuteStyle);
        m_textForMinute?.Object.SetActive(isMinuteStyle);
    }

    public void ShowCounter(bool show)
    {
        m_imageBlip?.Object.SetActive(show);
        m_text.Object.SetActive(show);
        m_textForMinute?.Object.SetActive(show);
    }

    public void DisplayOutfit(GiftConfig.GiftBucketReward reward)
    {
        if (m_outfitAssetContainer == null)
            return;
        ShowCounter(false);
        m_outfitAssetContainer.SetActive(true);
        var rarity = reward.outfitRarity;
        m_outfitReward = reward;
        m_isSpecificOutfit = !string.IsNullOrEmpty(reward.stringId);
        m_genericOutfitDisplay.SetActive(!m_isSpecificOutfit);
        m_specificOutfitSkeleton.Object.SetActive(m_isSpecificOutfit);
        if (m_isSpecificOutfit && IslandData.Instance?.GetHatchlingInfoByOutfitId(reward.stringId) is { } hatchling)
        {
            m_specificOutfitSkeleton.SetHatchling(hatchling, reward.stringId);
            rarity = IslandData.Instance.GetOutfitInfo(reward.stringId)?.rarity2 ?? rarity;
        }

        for (int i = 0; i < m_rarityAssets.Length; i++)
            m_rarityAssets[i].SetActive(i == (int)rarity);
        m_rarityText.SetText(() => GachaOutfitRewardItem.GetRarityText(rarity));
    }

    /// <summary>Tells whom the outfit fits, and where that one lives.</summary>
    public void ItemOnClick()
    {
        if (!m_isSpecificOutfit || m_outfitReward!.stringId.Split('_') is not [{ Length: > 2 } area, var hatchling, ..])
            return;
        string areaId = "TID_AREA_NAME_" + (area.StartsWith("ch", StringComparison.Ordinal) ? "" : "SN") + area[2..];
        string hatchlingId = $"TID_HATCHLING_NAME_{area.ToUpperInvariant()}_{hatchling.ToUpperInvariant()}";
        m_outfitTooltip.TooltipTID = $"{Localizer.Localize(hatchlingId)} - {Localizer.Localize(areaId)}";
        m_outfitTooltip.OpenTooltip();
        m_outfitTooltip.SetRewards(null);
    }

    private void Write(Func<string> text)
    {
        m_text.SetText(text);
        m_textForMinute?.SetText(text);
    }
}
