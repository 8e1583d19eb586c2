using System.Collections;
using System.Globalization;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.Hatchlings;

/// <summary>From page to page, and up and down on one.</summary>
public sealed partial class PopupHatchlingCollection
{
    private const float ScrollSeconds = 0.4f;
    private const float ShortestScroll = 10;

    private bool m_showVerticalArrows = true;

    public int CalculateHatchlingIndexForHatchlingName(string hatchlingId) =>
        m_currentHatchlings.FindIndex(card => card.Hatchling.stringId == hatchlingId);

    /// <summary>The room's place in the list of its tab.</summary>
    public int CalculateLocalRoomIndex(string roomId)
    {
        int index = m_roomModels.FindIndex(room => room.roomId == roomId);
        return index >= 0 ? index : m_seasonRoomModels.FindIndex(room => room.roomId == roomId);
    }

    public void SwitchRoom(int roomIndex) => SwitchRoom(GameConfig.GetRoomConfig(roomIndex)?.roomId ?? "");

    public void SwitchRoom(string roomId)
    {
        ClearNewOutfitInRoom();
        m_roomId = roomId;
        UpdateView();
    }

    /// <summary>A hatchling that lies open over the page goes first.</summary>
    public void ShowSeason(bool season)
    {
        if (ActionInProgress)
            return;
        Sounds.ButtonPress();
        if (IsDetailedView)
        {
            CloseDetailView();
            PopupManager.Instance!.GetPopup<PopupHatchlingOutfitChoice>()!.Close();
        }

        ShowTab(season ? TabMode.Seasonal : TabMode.Normal);
    }

    /// <summary>Answers whether there is anything else to see.</summary>
    public bool ShowTab(TabMode mode)
    {
        if (mode == m_currentTabMode || mode == TabMode.Seasonal && m_seasonRoomModels.Count == 0)
            return false;
        m_currentTabMode = mode;
        string left = m_roomId;
        if (mode == TabMode.Seasonal)
        {
            GameAnalytics.UIAction("collection_seasonal", "switch_tab", "season", Origin);
            SwitchRoom(m_lastRoomBeforeTabSwitch ?? m_seasonRoomModels[0].roomId);
        }
        else
        {
            GameAnalytics.UIAction("collection_main", "switch_tab", "normal", Origin);
            if (m_lastRoomBeforeTabSwitch != null)
                SwitchRoom(m_lastRoomBeforeTabSwitch);
            else
                SwitchRoom(GameProgress.Instance!.GetLastVisitedNotSeasonalRoomIndex());
        }

        m_lastRoomBeforeTabSwitch = left;
        return true;
    }

    public void OnLeftArrow() => OnArrow(-1);

    public void OnRightArrow() => OnArrow(1);

    public void OnUpDownArrow(bool top) => ScrollToHatchling(top ? 0 : m_currentHatchlings.Count - 1, ScrollSeconds);

    public void OnPageDotChanged(int dot)
    {
        if (IsDetailedView || ActionInProgress || dot >= RoomsOfTab.Count || RoomsOfTab[dot].roomId == m_roomId)
            return;
        SwitchRoom(RoomsOfTab[dot].roomId);
        LogNavigation("navigate_jump");
    }

    public void ScrollToHatchling(int index, float seconds)
    {
        if (index >= 0 && index < m_currentHatchlings.Count)
            StartRoutine(ScrollToItem(m_currentHatchlings[index].Rect, seconds));
    }

    private void OnArrow(int step)
    {
        if (ActionInProgress)
            return;
        Sounds.ButtonPress();
        if (IsDetailedView)
        {
            TryMoveDetailCard(step);
        }
        else
        {
            var rooms = RoomsOfTab;
            SwitchRoom(rooms[(CalculateLocalRoomIndex(m_roomId) + step + rooms.Count) % rooms.Count].roomId);
        }

        LogNavigation(step < 0 ? "navigate_left" : "navigate_right");
    }

    private void LogNavigation(string action) => GameAnalytics.UIAction("navigation", action,
        IsDetailedView ? "hatchling_view" : m_currentTabMode == TabMode.Seasonal ? "collection_seasonal" : "collection_main", Origin);

    /// <summary>Shows at once where there is something to do.</summary>
    private void EntryScroll()
    {
        ref string? wanted = ref m_hatchlingId;
        if (wanted == null)
        {
            wanted = ref m_latestInvitableHatchling;
            if (wanted == null)
                wanted = ref m_latestHatchlingWithNewOutfits;
        }

        if (wanted == null)
            return;
        ScrollToHatchling(CalculateHatchlingIndexForHatchlingName(wanted), ScrollSeconds);
        wanted = null;
    }

    private IEnumerator ScrollToItem(UIRect card, float seconds)
    {
        using var touches = new InputHold();
        m_showVerticalArrows = false;
        try
        {
            yield return null;
            float offset = Math.Clamp(TopOf(card), 0, m_scrollRect.Range);
            if (Math.Abs(offset - m_scrollRect.Offset) <= ShortestScroll)
                yield break;
            if (seconds <= 1e-6f)
                m_scrollRect.JumpToOffset(offset);
            else
                yield return m_scrollRect.ScrollToOffset(offset, seconds).SetEase(Ease.InOutCubic);
        }
        finally
        {
            m_showVerticalArrows = true;
            UpdateVerticalArrowVisibility();
        }
    }

    /// <summary>Units from the content's top down to a card, without the margin above the first.</summary>
    private static float TopOf(UIRect card) => Math.Max(0, -card.AnchoredPosition.Y - card.Height * (1 - card.Pivot.Y) - ListMargin);

    private void UpdateVerticalArrowVisibility()
    {
        float range = m_scrollRect.Range, offset = m_scrollRect.Offset, reach = m_scrollRect.Rect.Height / 2;
        bool isShown = m_showVerticalArrows && !IsDetailedView && m_currentTabMode == TabMode.Normal && range > 0 && m_currentHatchlings.Count > 0;
        m_scrollDownButton.Object.SetActive(isShown && range - offset > ShortestScroll && offset - Math.Min(range, TopOf(m_currentHatchlings[0].Rect)) < reach);
        m_scrollUpButton.Object.SetActive(isShown && offset > ShortestScroll && Math.Min(range, TopOf(m_currentHatchlings[^1].Rect)) - offset < reach);
    }

    private void UpdateHorizontalArrowVisibility()
    {
        bool hasPages = RoomsOfTab.Count > 1;
        int next = m_detailViewHatchlingIndex + 1;
        m_prevCardButton.Object.SetActive(IsDetailedView ? m_detailViewHatchlingIndex > 0 : hasPages);
        m_nextCardButton.Object.SetActive(IsDetailedView ? next < m_currentHatchlings.Count && m_currentHatchlings[next].Owned : hasPages);
    }

    private void UpdatePageDots()
    {
        int shown = CalculateLocalRoomIndex(m_roomId);
        m_pageText.Text = string.Create(CultureInfo.InvariantCulture, $"{shown + 1} / {RoomsOfTab.Count}");
        float dotWidth = Math.Min(WidestDot, m_pageFoot.Rect.Width / Math.Max(1, RoomsOfTab.Count));
        for (int i = 0; i < m_pageDots.Length; i++)
        {
            m_pageDots[i].Object.Sized(dotWidth, DotHeight).SetActive(i < RoomsOfTab.Count);
            m_pageDots[i].Content!.Object.Get<Picture>()!.Color = i == shown ? Kit.Brown : Kit.Brown.WithAlpha(0.28f);
            m_pageDots[i].Content!.SetScale(i == shown ? 1.35f : 1);
        }
    }
}
