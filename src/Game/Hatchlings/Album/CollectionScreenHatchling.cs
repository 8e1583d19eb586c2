/*
 * Fills a hatchling's card or stage from a Model and answers presses on it. Setup comes first,
 * since nearly everything else reads the model it stores; it refreshes text, outfits and reward,
 * and the picture only on demand. In the album a picture is requested and shown when it arrives,
 * while the stage dresses a living figure at once. On the stage a routine counts idle seconds and
 * puts the figure to sleep, and a change of outfit resets that count.
 */
using System.Collections;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.Hatchlings;

/// <summary>The card of one hatchling: who it is, its outfits, and what having them all brings. Also the hatchling that is being dressed.</summary>
public sealed partial class CollectionScreenHatchling : Component
{
    /// <summary>
    /// The count must go past this number, so sleep comes on the seventh tick after a reset.
    /// </summary>
    private const int SecondsAwake = 6;

    private Model m_model = null!;
    /// <summary>
    /// Seconds since the last reset. It also tells whether the figure sleeps: anything above
    /// SecondsAwake means it does.
    /// </summary>
    private int m_idleCounter;
    /// <summary>
    /// Runs on the popup manager, so destroying this object doesn't end it; OnDestroyed stops it.
    /// </summary>
    private Routine? m_idleTracker;

    public enum ScriptLocaltion
    {
        HatchlingCollection = 0,
        HatchlingOutfitChoice = 1,
        HatchlingOutfitChoiceInvitation = 2,
    }

    public HatchlingInfo Hatchling => m_model.hatchling;
    public bool Owned => m_model.IsOwned;
    public int RoomIndex => m_model.roomIndex;

    private bool IsInAlbum => scriptLocaltion == ScriptLocaltion.HatchlingCollection;

    /// <summary>Those who live under the reef show their first three outfits only.</summary>
    public static bool IsUnderwaterHatchling(string? hatchlingId) => hatchlingId is "sn4_h1_finn" or "sn4_h2_nori" or "sn4_h3_puddle";

    /// <summary>How many pedestals a hatchling gets.</summary>
    public static int CountPedestals(HatchlingInfo hatchling) =>
        IsUnderwaterHatchling(hatchling.stringId) ? Math.Min(OutfitGrid.Columns, hatchling.outfits.Count) : hatchling.outfits.Count;

    public void Setup(Model model, bool force)
    {
        m_model = model;
        m_newBadgeCounter?.SetActive(model.invitable);
        UpdateText();
        UpdateOutfits();
        DisplayCompleteBackground(Owned && model.ownedOutfitsCount >= Hatchling.GetCollectibleOutfits().Count());
        // Without force the picture and pose stay as they are, so a refresh of the numbers doesn't
        // interrupt the figure.
        if (force)
        {
            UpdateThumbnail();
            if (!IsInAlbum)
                m_skeletonHatchling?.Idle();
        }

        if (model.isSeasonal)
            HideReward();
        else
            UpdateReward();
    }

    public void UpdateText()
    {
        m_nameText.SetText(() => Hatchling.config.DisplayName);
        m_invitationIcon?.SetActive(!Owned && m_model.lastHatchlingInRoom && !m_model.isSeasonal);
        // The first matching case wins: an owned hatchling gives no reason, and a season is judged
        // before rooms and levels. A null reason hides the strip.
        string? reason = Owned ? null
            : m_model.isSeasonal ? IsOfRunningSeason() ? null : "TID_PAST_SEASON"
            : m_model.invitable ? null
            : m_model.initiallyInRoom || m_model.waitsForRoom ? "TID_COLL_COMPLETE_AREA_TO_UNLOCK"
            : "TID_COLL_FIND_ME_IN";
        m_overlay?.SetActive(reason != null);
        // The level is handed to whichever text was chosen.
        m_unlockText?.SetText(reason ?? "", m_model.unlockLevel);
    }

    public void UpdateOutfits()
    {
        if (m_outfitContainer == null)
            return;
        // Removal has to be immediate, because the new pedestals go into the same container within
        // this call and the old ones would otherwise remain beside them until the frame ends.
        m_outfitContainer.DestroyAllChildren(immediately: true);
        // Underwater hatchlings are cut to one row. Both outfits and ownedOutfits are read by the
        // same index, so ownedOutfits needs at least this many entries.
        int count = CountPedestals(Hatchling);
        for (int i = 0; i < count; i++)
        {
            var pedestal = OutfitGrid.Add(m_outfitContainer, OutfitPedestal.Small, i, count);
            pedestal.SetData(m_model, Hatchling.outfits[i]);
            pedestal.DisplayOutfitIcon(m_model.ownedOutfits[i], 0.2f);
        }
    }

    public void UpdateThumbnail()
    {
        // The stage needs no picture from the manager: it hides any flat one and dresses the
        // figure directly.
        if (!IsInAlbum && m_skeletonHatchling != null)
        {
            m_unlockedBird?.Object.SetActive(false);
            m_skeletonHatchling.Object.SetActive(true);
            m_skeletonHatchling.SetHatchling(Hatchling, FindOutfit(m_model.currentOutfitId));
            // Putting on an outfit counts as activity, so the sleep count starts over.
            m_idleCounter = 0;
            // It isn't tied to this object, which may be hidden and shown meanwhile.
            m_idleTracker ??= PopupManager.Instance!.StartRoutine(CoIdleTracker());
            return;
        }

        HatchlingPictureManager.Instance?.GetHatchlingPicture(Hatchling.stringId, m_model.currentOutfitId, (_, picture) =>
        {
            // The picture may come after the card was destroyed, or not at all; what was shown
            // then stays.
            if (IsAlive && picture != null)
                ShowPicture(picture);
        }, false);
    }

    /// <summary>Dresses what is shown here. Something of its own makes it cheer, anything else wakes it.</summary>
    public void UpdateOutfit(string? outfitId, bool owned)
    {
        // Must be read before UpdateThumbnail, which sets the counter to 0 and would make every
        // figure look awake.
        bool isAsleep = m_idleCounter > SecondsAwake;
        // Written to the model first, because UpdateThumbnail takes the outfit from there.
        m_model.currentOutfitId = outfitId;
        UpdateThumbnail();
        if (IsInAlbum || m_skeletonHatchling == null)
            return;
        if (owned)
        {
            m_skeletonHatchling.Cheer(false);
            AudioWrapper.Instance.PostEvent("ui_levelcompleted_hatchling");
        }
        else if (isAsleep)
        {
            m_skeletonHatchling.WakeUp(true);
        }
    }

    /// <summary>
    /// Puts off sleep by another seven ticks.
    /// </summary>
    public void ResetIdleCounter() => m_idleCounter = 0;

    public void DisplayCompleteBackground(bool shown) => m_allUnlockedBackground?.SetActive(shown);

    public void OnPointerClick()
    {
        var album = PopupManager.Instance!.GetPopup<PopupHatchlingCollection>();
        // An unowned seasonal hatchling ignores presses, and so does any card while the album is
        // travelling to a room or holding an action.
        if (album == null || m_model.isSeasonal && !Owned || album.IsGoingToRoom || album.ActionInProgress)
            return;
        if (Owned)
        {
            album.OpenDetailView(Hatchling.stringId);
        }
        else if (m_model.invitable)
        {
            album.InviteHatchling(Hatchling.stringId);
        }
        else
        {
            // Level 0 is passed when a room, not the level, stands in the way; otherwise the popup
            // gets the needed level and the player's last one.
            PopupManager.Instance.GetPopup<PopupItemIsLocked>()?.Open(
                Hatchling, m_model.initiallyInRoom || m_model.waitsForRoom ? 0 : m_model.unlockLevel, GameProgress.Instance!.LastLevelIndex);
        }
    }

    protected override void OnDestroyed() => m_idleTracker?.Stop();

    /// <summary>
    /// No id and the NoOutfit marker both give null, the undressed figure.
    /// </summary>
    private static OutfitInfo? FindOutfit(string? outfitId) =>
        string.IsNullOrEmpty(outfitId) || outfitId == HatchlingThumbnailCache.NoOutfit ? null : IslandData.Instance?.GetOutfitInfo(outfitId);

    /// <summary>
    /// With no season running the id is null or empty, and the answer is false.
    /// </summary>
    private bool IsOfRunningSeason() =>
        GameManager.Instance?.CurrentSeasonRoomId is { Length: > 0 } season && GameConfig.FindRoomIdForHatchling(Hatchling.stringId) == season;

    private void ShowPicture(Sprite picture)
    {
        bool isDistant = m_model.visualStyle == VisualStyle.Distant;
        // Only album cards of hatchlings that are owned or can be invited get a moving figure. The
        // distant ones keep the flat picture, tinted black at half opacity as a silhouette.
        bool isAlive = IsInAlbum && !isDistant && m_skeletonHatchling != null;
        m_skeletonHatchling?.Object.SetActive(isAlive);
        if (isAlive)
        {
            m_skeletonHatchling!.SetHatchling(Hatchling, FindOutfit(m_model.currentOutfitId));
            m_skeletonHatchling.IdleNoLoop();
        }

        if (m_unlockedBird == null)
            return;
        m_unlockedBird.Object.SetActive(!isAlive);
        m_unlockedBird.Sprite = picture;
        m_unlockedBird.Color = isDistant ? Color.Black.WithAlpha(0.5f) : Color.White;
    }

    private IEnumerator CoIdleTracker()
    {
        while (true)
        {
            yield return Wait.Seconds(1);
            // Checked after each wait, since the object may have been destroyed during it.
            if (!IsAlive)
                yield break;
            // Compares the old value and then adds one. From 0, the seventh tick finds 6, puts the
            // figure to sleep and leaves 7; later ticks no longer match, so sleep and its sound
            // start once per reset.
            if (m_idleCounter++ != SecondsAwake || m_skeletonHatchling == null)
                continue;
            m_skeletonHatchling.Sleep(false);
            AudioWrapper.Instance.PostEvent("hatchling_fallasleep");
        }
    }
}
