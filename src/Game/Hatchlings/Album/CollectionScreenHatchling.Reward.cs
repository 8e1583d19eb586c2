/*
 * Shows and hands out the reward for a complete set of outfits. ClaimReward is the entry for
 * presses: it claims, explains, or leads on to the dressing popup. Claim locks the album, asks the
 * server and leaves the rest to CoShowReward, which records the claim, plays the gifts and unlocks
 * the album. The lock is the album's ActionInProgress flag, which ClaimReward tests first.
 */
using System.Collections;
using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Economy;
using Plumora.Game.Framework;
using Plumora.Game.Island;
using Plumora.Game.Player;
using Plumora.Game.Services;
using srv;

namespace Plumora.Game.Hatchlings;

/// <summary>What owning all outfits brings, once.</summary>
public sealed partial class CollectionScreenHatchling
{
    private const float ClosedRewardY = -30;
    private const float OpenRewardY = 20;

    private static PopupHatchlingCollection? OpenAlbum =>
        PopupManager.Instance is { } popups && popups.HasPopup<PopupHatchlingCollection>() ? popups.GetPopup<PopupHatchlingCollection>() : null;

    public void UpdateReward()
    {
        if (m_rewardImage == null)
            return;
        // A claim counts only while the set is complete. If a hatchling with 4 of 4 claimed gains
        // a fifth collectible outfit, both flags are false and the gift shows again without its
        // button.
        bool isClaimed = m_model.HasAllOutfits && m_model.outfitRewardClaimed, isReady = m_model.HasAllOutfits && !isClaimed;
        m_tick?.SetActive(isClaimed);
        m_rewardImage.Object.SetActive(!isClaimed);
        // The gift shifts from -30 to 20 to leave room for the claim button or the invite badge.
        m_rewardImage.Rect.AnchoredPosition = new Vector2(0, isReady || m_model.invitable ? OpenRewardY : ClosedRewardY);
        m_claimButton?.Object.SetActive(isReady);
    }

    /// <summary>Those of a season have none, and more room for their outfits.</summary>
    public void HideReward()
    {
        // An inactive column means this was done before. Without that test each further Setup
        // would widen the shelf again.
        if (m_rewardImage?.Object.Parent is not { ActiveSelf: true } column)
            return;
        column.SetActive(false);
        // The outfits stay in the middle of their shelf, and so move by half of that.
        m_outfitContainer?.Parent!.Rect.OffsetMax += new Vector2(column.Rect.Width, 0);
    }

    public void ClaimReward()
    {
        // Stops a second press from sending another claim while one is running.
        if (OpenAlbum is { ActionInProgress: true })
            return;
        if (m_model.HasAllOutfits)
        {
            if (m_model.outfitRewardClaimed)
                ShowRewardTooltip("TID_OUTFITS_COLLECTED_SEASON_INFO", null);
            else
                Claim();
        }
        else if (!Owned)
        {
            // Without the hatchling the gift acts like the card itself: it invites or tells what
            // is missing.
            OnPointerClick();
        }
        else if (!IsInAlbum || PopupManager.Instance!.IsPopupOpen<PopupHatchlingOutfitChoice>())
        {
            // On the stage, or with the outfit popup already open, there is nowhere further to
            // lead, so the contents show in place.
            ShowRewardTooltip("", [.. RewardUtils.ConvertToGachaGiftItem(Hatchling.rewards)]);
        }
        else if (OpenAlbum is { } album)
        {
            // From the album, the detail view opens first and the tooltip appears there.
            album.StartRoutine(CoLockedRewardFlow(album));
        }
    }

    private void ShowRewardTooltip(string textId, GachaGiftItem[]? rewards)
    {
        if (m_speechBubbleSpawner is not { } tooltip)
            return;
        tooltip.TooltipTID = textId;
        tooltip.UpdateTooltip();
        tooltip.SetRewards(rewards);
        tooltip.OpenTooltip();
    }

    private IEnumerator CoLockedRewardFlow(PopupHatchlingCollection album)
    {
        var popups = PopupManager.Instance!;
        album.OpenDetailView(Hatchling.stringId);
        // Waits frame by frame until the outfit popup is fully open, and gives up if the detail
        // view is left meanwhile.
        while (album is { IsDetailedView: true } && !(popups.HasPopup<PopupHatchlingOutfitChoice>() && popups.GetPopup<PopupHatchlingOutfitChoice>()!.IsOpened))
            yield return null;
        // Repeats the press on the hatchling inside the popup.
        if (album.IsDetailedView)
            popups.GetPopup<PopupHatchlingOutfitChoice>()!.CollectionHatchling.ClaimReward();
    }

    private void Claim()
    {
        var popups = PopupManager.Instance!;
        // Held before the request so that the hold covers the whole wait; CoShowReward takes it
        // over and releases it.
        var counters = popups.StatusBar.HoldCounters();
        HoldAlbum(true);
        popups.GetPopup<PopupWait>()!.Open(true, false);
        // The card may be made anew while the server answers, so the popup manager shows the reward.
        GameClient.Instance!.ClaimAllOutfitReward(Hatchling.stringId, (error, response) => popups.StartRoutine(CoShowReward(error, response, counters)));
    }

    private IEnumerator CoShowReward(GameRequestError error, GachaTokenConsumeResponse? response, CounterHold counters)
    {
        // Releases the counters when the routine ends, on the error path as well as after the
        // gifts.
        using var held = counters;
        var popups = PopupManager.Instance!;
        var wait = popups.GetPopup<PopupWait>()!;
        wait.HideText();
        // Nothing has been marked as claimed yet, so after an error the player can press again.
        if (error != GameRequestError.NoError)
        {
            wait.Close();
            popups.GetPopup<PopupGenericError>()!.Open("TID_GACHA_ERROR_DESCRIPTION_2", "TID_GACHA_ERROR_TITLE", showCustomerId: true);
            HoldAlbum(false);
            yield break;
        }

        // Model and inventory are both marked before the gifts play, so a card rebuilt from either
        // already sees the claim.
        m_model.outfitRewardClaimed = true;
        if (Inventory.Instance!.GetHatchlingItem(Hatchling.stringId) is { } item)
            item.allOutfitsReward = true;
        // The card may be gone by now; its model can still be written, but its parts mustn't be
        // touched.
        if (IsAlive)
            UpdateReward();
        if (response?.giftItems is { Length: > 0 } gifts)
        {
            AudioWrapper.Instance.PostEvent("ui_open_premium_chest");
            yield return Wait.Seconds(0.5f);
            GameAnalytics.LogRewards(gifts, Hatchling.stringId + "_all_outfit_reward");
            popups.ChestUnboxer.PrepareForUnboxing("", ChestUnboxer.ChestSkeleton.Main);
            yield return popups.ChestUnboxer.StartRoutine(popups.ChestUnboxer.CoGrantRewards(gifts, false));
            wait.Close();
            // The chest is cleaned up only once the wait popup has finished closing.
            while (!wait.IsClosed)
                yield return null;
            popups.ChestUnboxer.Cleanup();
        }
        else
        {
            wait.Close();
        }

        // Comes last, so the album can't be closed or pressed while gifts are still shown.
        HoldAlbum(false);
    }

    private static void HoldAlbum(bool isHeld)
    {
        // Looks the album up afresh each time, so releasing does nothing when there is no album
        // any more.
        if (OpenAlbum is { } album)
            album.ActionInProgress = album.DisableClosing = isHeld;
    }
}
