/*
 * Handles the claiming of chests in the dive popup. CheckUnClaimChest decides what comes first: a
 * small chest that waits, the diver's drop into the water, or the great chest of a cleared dive.
 * Both kinds of chest go through Claim, which asks the server, marks the chest as opened and plays
 * the unboxing. OnClaim ends the claim, whether it was granted, refused or never sent, and runs
 * the step that was to follow.
 */
using System.Collections;
using Plumora.Game.Economy;
using Plumora.Game.Framework;
using Plumora.Game.Player;
using srv;

namespace Plumora.Game.LiveEvents;

/// <summary>The small chests beside the way, and the great one at its end.</summary>
public sealed partial class PopupHatchlingDive
{
    private const string RewardOrigin = "hatchling_dive_reward";

    private readonly string m_audioEventOnOpenBasicChest = "ui_open_basic_chest";
    private readonly string m_audioEventOnOpenPremiumChest = "ui_open_premium_chest";

    private RewardClaim? m_claim;
    /// <summary>
    /// Set together with the chest's look in ShowGrandChest; a tap shows the details only while it
    /// is false.
    /// </summary>
    private bool m_grandChestClaimed;

    private static ChestUnboxer Presenter => PopupManager.Instance!.ChestUnboxer;

    public void OnTapGrandChest()
    {
        if (!m_grandChestClaimed)
            SmallChest.OpenDetails(isGrandChest: true);
    }

    /// <summary>What was reached, but not opened, is opened first.</summary>
    private void CheckUnClaimChest()
    {
        if (Dive?.Data is not { } dive)
            return;
        // Chest levels count from 1 and -1 means none, so above 0 there is one to open.
        if (dive.GetUnclaimChest() is > 0 and var waiting)
        {
            // The follow-up also runs after a refusal, so it reads the chests from the record
            // instead of taking this one as opened.
            OnClaimSmallChest(waiting, () =>
            {
                // DropIn ends at once if no drop is due, so it can be started in a cleared dive
                // too.
                StartRoutine(DropIn());
                ShowOpenedChests(m_mapItems.Count - 1);
            });
        }
        else if (!m_isClearAll)
        {
            StartRoutine(DropIn());
        }
        else if (!dive.grandChestClaimed)
        {
            OnClaimGrandChest(null);
        }
    }

    /// <summary>As the record has it that holds now.</summary>
    private void ShowOpenedChests(int last)
    {
        for (int i = 0; i <= last && i < m_mapItems.Count; i++)
        {
            // GetSmallChestInfo adds 1 to the index: node 4 finds the chest of level 5.
            if (m_mapItems[i].SmallChest is { } chest && Dive?.Data?.GetSmallChestInfo(i) is { } info)
                chest.UpdateChestOpenedUI(info.claimed);
        }
    }

    private void ShowGrandChest(bool isOpen)
    {
        m_grandChestClaimed = isOpen;
        m_grandChest.SetAnimation(0, isOpen ? "Open" : "EVENT_NoAnimation", !isOpen);
        m_grandChestGlow.SetActive(!isOpen);
    }

    /// <summary>
    /// Without a chest to update, the caller has to refresh the map itself, as CheckUnClaimChest
    /// does.
    /// </summary>
    private void OnClaimSmallChest(int chestIndex, Action? done, SmallChest? chest = null) => Claim(
        SmallChest.Skin, handler => GameClient.Instance!.HatchlingDiveClaimSmallChest(chestIndex, handler), m_audioEventOnOpenBasicChest,
        () => chest?.UpdateChestOpenedUI(true), done);

    private void OnClaimGrandChest(Action? done) => Claim(
        GrandChestSkin, static handler => GameClient.Instance!.HatchlingDiveClaimGrandChest(handler), m_audioEventOnOpenPremiumChest,
        () => ShowGrandChest(true), done);

    private void Claim(string skin, Action<Action<GameRequestError, HatchlingDiveClaimChestResponse?>> ask, string sound, Action opened, Action? done)
    {
        m_claim ??= new RewardClaim(this);
        // One claim at a time; the done step of a second one is dropped.
        if (m_claim.IsRunning)
            return;
        bool isAsked = GameClient.Instance != null && m_claim.Start<HatchlingDiveClaimChestResponse>(
            handler =>
            {
                // The cover and the closed chest are up before the request goes out, so the wait
                // for the answer is covered.
                m_claimChestBG.SetActive(true);
                Presenter.PrepareForUnboxing(skin, ChestUnboxer.ChestSkeleton.Main);
                ask(handler);
            },
            answer =>
            {
                AudioWrapper.Instance.PostEvent(sound);
                // Marked as opened as soon as the answer is there, before the unboxing is played.
                opened();
                return CoUnboxing(answer.giftItems, done);
            },
            () => Presenter.Refuse(() => OnClaim(done)));
        // It is offered again when the map is opened next.
        if (!isAsked)
            OnClaim(done);
    }

    private IEnumerator CoUnboxing(GachaGiftItem[] gifts, Action? done)
    {
        if (gifts.Length > 0)
            yield return Presenter.CoOpen(gifts, playAudio: false);
        else
            Presenter.Cleanup();
        // Closes the cover before the outfit popup may open.
        OnClaim(done);
        GameAnalytics.LogRewards(gifts, RewardOrigin);
        if (Array.Exists(gifts, static gift => gift.type == Inventory.ItemTypes.Outfit))
            PopupManager.Instance!.GetPopup<Hatchlings.PopupOutfitBonusInfo>()?.Open(force: false);
    }

    private void OnClaim(Action? done)
    {
        m_claimChestBG.SetActive(false);
        done?.Invoke();
    }
}
