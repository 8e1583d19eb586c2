using System.Globalization;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.Hatchlings;

/// <summary>What stands on each page.</summary>
public sealed partial class PopupHatchlingCollection
{
    public RoomModel? GetRoomModel(string roomId) =>
        m_roomModels.Find(room => room.roomId == roomId) ?? m_seasonRoomModels.Find(room => room.roomId == roomId);

    /// <summary>Notes which outfits the player has, and which of them haven't been looked at.</summary>
    public static void UpdateOwnedOutfitsInModel(CollectionScreenHatchling.Model model)
    {
        var news = GameProgress.Instance?.GetNewOutfitIds() ?? [];
        model.newBadgeCount = model.hatchling.outfits.Count(outfit => news.Contains(outfit.outfitId));
        model.ownedOutfits =
            [.. model.hatchling.outfits.Select(outfit => news.Contains(outfit.outfitId) || Inventory.Instance!.GetOutfitItem(outfit.outfitId) != null)];
        model.ownedOutfitsCount = model.ownedOutfits.Count(static owned => owned);
    }

    /// <summary>How much of everything the player has, of how much there is.</summary>
    public void UpdateHeader(int pulse = 0)
    {
        var inventory = Inventory.Instance!;
        var catalogue = IslandData.Instance!;
        m_hatchlingNumberText.Text = Share(inventory.GetHatchlingCount(), catalogue.GetHatchlingsCount());
        m_outfitNumberText.Text = Share(inventory.GetOutfitItemsCount(), catalogue.GetOutfitCount());
        m_bonusNumberText.Text = "+" + GameConfig.CalculateOutfitLevelWinCoins(inventory.GetFilteredOutfitItems()).ToString(CultureInfo.InvariantCulture);

        static string Share(int owned, int all) => string.Create(CultureInfo.InvariantCulture, $"{owned}/{all}");
    }

    protected override void UpdateView()
    {
        base.UpdateView();
        if (GetRoomModel(m_roomId) is not { } room)
            return;
        if (room.hatchlings.Count == 0)
            room.hatchlings.AddRange(ListHatchlings(room));
        UpdateColorTheme(room.headerColor);
        ShowTitle();
        UpdateHeader();
        foreach (var button in (Button[])[m_prevCardButton, m_nextCardButton, m_scrollUpButton, m_scrollDownButton])
            button.Object.SetActive(false);
        m_scrollContentNormal.DestroyAllChildren(immediately: true);
        m_currentHatchlings.Clear();
        foreach (var model in room.hatchlings)
        {
            var card = CollectionScreenHatchling.Card.Copy<CollectionScreenHatchling>(m_scrollContentNormal);
            card.Light = room.headerColor;
            card.Setup(model, true);
            m_currentHatchlings.Add(card);
        }

        SpreadCards();
        if (IsOpened)
            DrawNeighbours();

        m_scrollRect.Interactable = !DisableScrolling;
        m_scrollRect.JumpToOffset(0);
        if (!DisableScrolling)
        {
            UpdateHorizontalArrowVisibility();
            if (IsOpened)
                EntryScroll();
        }

        // The cards' places are known only when they have been laid out.
        Object.Delay(TurnSeconds, UpdateVerticalArrowVisibility);
        m_closeButton.Interactable = !DisableClosing;
        UpdatePageDots();
    }

    private void BuildRoomModels()
    {
        m_roomModels.Clear();
        m_seasonRoomModels.Clear();
        var rooms = GameManager.Instance!.m_rooms;
        for (int i = 0; i < rooms.Length; i++)
        {
            var room = new RoomModel
            {
                roomId = rooms[i].roomId,
                roomIndex = i,
                title = rooms[i].m_title,
                maxBirds = GameConfig.GetRoomConfig(i)?.roomHatchlings?.Length ?? 0,
                headerColor = rooms[i].m_areaColor,
                isSeasonal = rooms[i].IsSeasonal,
            };
            if (room.isSeasonal)
                m_seasonRoomModels.Insert(0, room);
            else
                m_roomModels.Add(room);
        }
    }

    private List<CollectionScreenHatchling.Model> ListHatchlings(RoomModel room)
    {
        var models = new List<CollectionScreenHatchling.Model>();
        var entries = GameConfig.GetRoomConfig(room.roomIndex)?.roomHatchlings ?? [];
        bool isRoomOpen = room.isSeasonal || room.roomIndex <= GameManager.Instance!.CalculateLastUnlockedRoomIndexFromInventory();
        foreach (var entry in entries)
        {
            if (IslandData.Instance!.GetHatchlingInfo(entry.hatchling) is not { } hatchling)
                continue;
            var model = new CollectionScreenHatchling.Model
            {
                hatchling = hatchling,
                unlockLevel = entry.unlockLevel,
                initiallyInRoom = entry.initiallyInRoom,
                roomIndex = room.roomIndex,
                isSeasonal = room.isSeasonal,
                lastHatchlingInRoom = entry == entries[^1],
            };
            UpdateOwnedOutfitsInModel(model);
            Judge(model, isRoomOpen);
            models.Add(model);
        }

        return models;
    }

    /// <summary>Lives here, can be invited, or has to wait.</summary>
    private void Judge(CollectionScreenHatchling.Model model, bool isRoomOpen)
    {
        if (Inventory.Instance!.GetHatchlingItem(model.hatchling.stringId) is { } owned)
        {
            model.visualStyle = CollectionScreenHatchling.VisualStyle.Unlocked;
            model.currentOutfitId = owned.outfitId;
            model.outfitRewardClaimed = owned.allOutfitsReward;
            if (model.newBadgeCount > 0)
                m_latestHatchlingWithNewOutfits = model.hatchling.stringId;
            return;
        }

        model.currentOutfitId = model.hatchling.outfits.FirstOrDefault()?.outfitId;
        bool hasReachedLevel = GameProgress.Instance!.LastLevelIndex >= model.unlockLevel;
        model.waitsForRoom = hasReachedLevel && !isRoomOpen;
        if (!hasReachedLevel || model.initiallyInRoom || model.waitsForRoom)
        {
            model.visualStyle = CollectionScreenHatchling.VisualStyle.Distant;
            return;
        }

        model.visualStyle = CollectionScreenHatchling.VisualStyle.Grayscale;
        model.invitable = true;
        m_latestInvitableHatchling = model.hatchling.stringId;
    }

    private void ShowTitle()
    {
        var shown = IsDetailedView ? m_currentHatchlings[m_detailViewHatchlingIndex].Hatchling.config : null;
        if (shown != null)
            m_roomTitle.SetText(() => shown.DisplayName);
        else
            m_roomTitle.SetText(GetRoomModel(m_roomId)?.title ?? "");
        m_roomTitle.Object.Parent!.At(0, shown != null ? TitleAboveCardY : TitleY);
    }

    private void HandleOutfitChanged(HatchlingOutfitChanged changed)
    {
        int index = CalculateHatchlingIndexForHatchlingName(changed.hatchling);
        if (index < 0 || index >= m_currentHatchlings.Count || !m_currentHatchlings[index].Owned || Inventory.Instance!.GetHatchlingItem(changed.hatchling) is not { } owned
            || GetRoomModel(m_roomId)?.hatchlings.ElementAtOrDefault(index) is not { } model)
        {
            return;
        }

        model.currentOutfitId = changed.outfit;
        model.outfitRewardClaimed = owned.allOutfitsReward;
        UpdateOwnedOutfitsInModel(model);
        m_currentHatchlings[index].Setup(model, true);
        UpdateHeader();
    }

    private void ClearNewOutfitInRoom() => GetRoomModel(m_roomId)?.hatchlings.ForEach(ClearNewOutfitInHatchling);

    private static void ClearNewOutfitInHatchling(CollectionScreenHatchling.Model model)
    {
        if (model.newBadgeCount == 0)
            return;
        GameProgress.Instance!.RemoveFromNewOutfitIds(model.hatchling.outfits.Select(static outfit => outfit.outfitId));
        model.newBadgeCount = 0;
    }
}
