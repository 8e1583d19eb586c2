using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.Hatchlings;

/// <summary>One outfit of one hatchling, on a pedestal in the colour of its rarity; where outfits are made, with what it costs.</summary>
public sealed partial class OutfitPedestal : Component
{
    private const int HighestLevel = 3;
    private const float WornOutDown = 100;
    private const float WornOutScale = 1.2f;

    private HatchlingInfo m_hatchling = null!;
    private OutfitInfo m_outfit = null!;
    private bool m_owned;
    private int m_level;
    private bool m_seasonal;
    private bool m_currentSeason;

    public OutfitInfo Outfit => m_outfit;
    public bool IsOwned => m_owned;
    public int OutfitLevel => m_level;

    /// <summary>The popup that it stands in: another may be open, too.</summary>
    private PopupHatchlingOutfitChoice? Choice => Object.GetAbove<PopupHatchlingOutfitChoice>();

    public void SetData(CollectionScreenHatchling.Model model, OutfitInfo outfit)
    {
        m_hatchling = model.hatchling;
        m_outfit = outfit;
        m_seasonal = model.isSeasonal;
        m_currentSeason = m_seasonal && GameManager.Instance?.CurrentSeasonRoomId is { Length: > 0 } season
            && GameConfig.FindRoomIdForHatchling(m_hatchling.stringId) == season;
        bool isNone = outfit.outfitId == HatchlingThumbnailCache.NoOutfit;
        int place = m_hatchling.outfits.IndexOf(outfit);
        m_owned = isNone || place >= 0 && place < model.ownedOutfits.Count && model.ownedOutfits[place];
        m_level = isNone ? 0 : Inventory.Instance?.GetOutfitItem(outfit.outfitId)?.level ?? 0;
        if (m_level > 0)
            ShowFrame(m_frames, m_level);
        SetPedestal(isNone);
        HatchlingPictureManager.Instance?.GetHatchlingPicture(m_hatchling.stringId, outfit.outfitId, (_, picture) =>
        {
            if (IsAlive && picture != null)
                m_outfitIcon.Sprite = picture;
        }, false);
        m_newBadge?.SetActive(GameProgress.Instance?.IsInNewOutfitIds(outfit.outfitId) ?? false);
    }

    /// <summary>Shows one of the frames for the levels 1 to 3.</summary>
    public static void ShowFrame(SceneObject?[] frames, int level)
    {
        for (int i = 0; i < frames.Length; i++)
            frames[i]?.SetActive(i == level - 1);
    }

    /// <summary>An outfit that isn't owned is only hinted at.</summary>
    public void DisplayOutfitIcon(bool state, float alpha) => m_outfitIcon.Opacity = state ? 1 : alpha;

    public void DisplayNewBadge(bool shown) => m_newBadge?.SetActive(shown);

    public void HideCosts()
    {
        m_lock?.SetActive(false);
        m_craftButton?.Object.SetActive(false);
        m_freeButton?.Object.SetActive(false);
    }

    public void OpenTooltip() => m_speechBubbleParent?.OpenTooltip();

    /// <summary>What making it costs in sewing tokens, those of the season, and coins.</summary>
    public void SetCost(int price, int priceSeason, int priceGold)
    {
        if (m_linearCost == null || m_seasonCost == null || m_goldCost == null || m_freeButton == null || m_tick == null || m_lock == null)
            return;
        bool costs = price != 0 || priceSeason != 0 || priceGold != 0, isShortOfSeason = false;
        m_tick.SetActive(false);
        m_lock.SetActive(costs && m_seasonal);
        m_freeButton.Object.SetActive(!costs);
        m_craftButton!.Object.SetActive(costs && !m_seasonal);
        if (costs && !m_seasonal)
        {
            var inventory = Inventory.Instance!;
            ShowPrice(m_linearCost, price, inventory.GetCraftingToken(), m_craftButton);
            isShortOfSeason = ShowPrice(m_seasonCost, priceSeason, inventory.GetCraftingTokenEvent(), m_craftButton);
            ShowPrice(m_goldCost, priceGold, inventory.GetBirdCoins(), m_craftButton);
            m_goldCost.Object.Parent!.Parent!.Transform.SetScale(price != 0 && priceSeason != 0 && priceGold != 0 ? ScaleOfThreeCosts : 1);
        }

        SetTooltip(isShortOfSeason);
    }

    /// <summary>What its next level costs.</summary>
    public void SetLevelupCost(int price, int priceGold)
    {
        if (!m_owned || m_levelUpOutfitButton == null)
            return;
        bool isComplete = m_level >= HighestLevel;
        m_tick?.SetActive(isComplete);
        m_lock?.SetActive(false);
        m_freeButton?.Object.SetActive(false);
        m_craftButton?.Object.SetActive(false);
        m_levelUpOutfitButton.Object.SetActive(!isComplete);
        if (isComplete)
        {
            m_outfitIcon.Rect.AnchoredPosition -= new System.Numerics.Vector2(0, WornOutDown);
            m_outfitIcon.Transform.SetScale(WornOutScale);
            return;
        }

        ShowPrice(m_levelUpOutfitLinearCost!, price, Inventory.Instance!.GetCraftingToken(), m_levelUpOutfitButton);
        ShowPrice(m_levelUpOutfitGoldCost!, priceGold, Inventory.Instance.GetBirdCoins(), m_levelUpOutfitButton);
        m_levelUpOutfitSeasonCost?.Object.Parent!.SetActive(false);
        SetTooltip(false);
    }

    public void OnOutfitSelect()
    {
        GameProgress.Instance?.RemoveFromNewOutfitIds(m_outfit.outfitId);
        m_newBadge?.SetActive(false);
        Choice?.OnOutfitSelectClicked(m_outfit);
    }

    public void OnOutfitCraft() => Choice?.OnOutfitCraftClicked(m_outfit);

    public void OnOutfitLevelUp() => Choice?.OnLevelUpOutfitClicked(m_outfit);
}
