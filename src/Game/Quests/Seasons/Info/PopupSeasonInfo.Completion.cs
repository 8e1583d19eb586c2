using System.Collections;
using Plumora.Engine;
using Plumora.Game.Economy;
using Plumora.Game.Framework;
using Plumora.Game.Island;
using srv;
using ItemTypes = Plumora.Game.Player.Inventory.ItemTypes;

namespace Plumora.Game.Quests;

/// <summary>What a won quest changes on the screen, and in the room behind it.</summary>
public sealed partial class PopupSeasonInfo
{
    private const float LookSeconds = 1;
    private const float LookAtDecorationSeconds = 4;
    private const float ScrollSeconds = 1;
    private const float LongestOpening = 5;

    /// <summary>-1 before the first reward.</summary>
    public static int LastRewardedCampaignQuest => SeasonQuestItem.LastRewardedNormalQuest;

    /// <summary>The decoration that came with the quest that was won last, or an empty text.</summary>
    public static string DecoIdToClaim =>
        QuestManager.Instance?.CurrentCampaignData?.items.ElementAtOrDefault(LastRewardedCampaignQuest)?.groupGiftItems
            .LastOrDefault(static gift => gift.type == ItemTypes.Decoration)?.stringId ?? "";

    public IEnumerator CoCompleteQuest()
    {
        int place = m_seasonItems.FindLastIndex(static item => item.GetSeasonQuestItem() is { IsActive: true });
        if (place < 0)
        {
            Log.Error("PopupSeasonInfo :: CoProgressNormal :: questToComplete is null");
            yield break;
        }

        var completed = m_seasonItems[place].GetSeasonQuestItem()!;
        var next = m_seasonItems.ElementAtOrDefault(place + 1)?.GetSeasonQuestItem();
        m_currentStyle.m_buttonClose.SetActive(false);
        if (next == null)
        {
            // All that can be pressed here leads away from the great chest, or has a reveal of its own.
            using (new InputHold())
                yield return completed.CoComplete();
            m_currentStyle.m_buttonClose.SetActive(true);
            if (m_onlyLinearCampaignData.IsOffSeason)
                OffSeason.Instance?.StartRewardLinearCampaign();
            else
                Season.Instance?.StartRewardLinearCampaign();
            yield break;
        }

        var popups = PopupManager.Instance!;
        var hold = new InputHold();
        m_isStateFrozen = true;
        popups.IsDeactivatePopupsOnClose = false;
        try
        {
            if (DecoIdToClaim is { Length: > 0 } decoration)
            {
                CanBeDestroyed = false;
                yield return CoClose();
                // The gift waits for a tap.
                hold.Dispose();
                yield return CoGrantDeco(decoration);
                hold = new InputHold();
                yield return CoUnlockDecoInScene(decoration);
                ShowGift();
                Open();
                yield return Wait.UntilOrTimeout(() => !IsAlive || IsOpened, LongestOpening, "the season's screen");
                CanBeDestroyed = true;
            }

            yield return null;
            ScrollToIndex(place, 0);
            yield return completed.CoComplete();
            ScrollToIndex(place + 1, ScrollSeconds);
            yield return Wait.Seconds(ScrollSeconds);
            yield return next.CoUnlock();
            yield return m_currentStyle.m_seasonTrackNormal.CoCompleteQuest();
        }
        finally
        {
            CanBeDestroyed = true;
            m_isStateFrozen = false;
            popups.IsDeactivatePopupsOnClose = true;
            hold.Dispose();
            if (IsAlive)
            {
                Transform.SetScale(1);
                m_currentStyle.m_buttonClose.SetActive(true);
            }
        }

        if (m_onlyLinearCampaignData.IsOffSeason)
            OffSeason.LastCompletedQuest = null;
        else
            Season.Instance?.ResetCompletedSeasonQuest();
    }

    /// <summary>Out of the way, but still alive.</summary>
    private IEnumerator CoClose()
    {
        yield return Wait.Seconds(LookSeconds);
        Close();
        yield return Wait.UntilOrTimeout(() => IsClosed, LongestOpening, "the season's screen");
        Transform.SetScale(0);
    }

    private static IEnumerator CoGrantDeco(string decoIdToClaim)
    {
        var presenter = PopupManager.Instance!.ChestUnboxer;
        yield return presenter.CoGrantDeco([new GachaGiftItem { type = ItemTypes.DummySeasonalDeco, stringId = decoIdToClaim, count = 1 }]);
        presenter.Cleanup();
    }

    /// <summary>Whoever has it in another room will find it there.</summary>
    private IEnumerator CoUnlockDecoInScene(string decoId)
    {
        Season.ClaimPendingDecorationItem(decoId);
        Season.Instance?.ResetCompletedSeasonQuest();
        if (World.Scenes.Roots.SelectMany(static root => root.GetAllBelow<Decoration>(includeHidden: true)).Any(placed => placed.m_giftItemId == decoId))
            yield return Wait.Seconds(LookAtDecorationSeconds);
        Transform.SetScale(1);
    }
}
