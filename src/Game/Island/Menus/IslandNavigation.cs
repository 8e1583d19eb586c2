using System.Numerics;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Competitions;
using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.Island;

/// <summary>The ways to the rooms beside this one, by button or by a swipe, and how far the player has come in this one.</summary>
public sealed partial class IslandNavigation : Component
{
    /// <summary>Shares of the screen.</summary>
    public const float MinSwipeDistance = 0.3f;

    private Vector2? m_dragStart;
    private PointToGoLogic? m_pointToGo;

    /// <summary>Whether the ways may be seen at all.</summary>
    public bool IsAllowedSwitchRooms { get; private set; } = true;

    private Vector2 PointerInView
    {
        get
        {
            var screen = World.Screen;
            return World.Input.PointerPosition / new Vector2(screen.Width, screen.Height);
        }
    }

    public void OnRoomChanged()
    {
        var game = GameManager.Instance!;
        m_pointToGo = World.Scenes.FindComponent<PointToGoLogic>();
        UpdateNavButtons();
        AreaBar.UpdateAreaBar(game.CurrentRoomData);
        AreaBar.Object.SetActive(GameConfig.Instance is not { UseStaticIslandBg: true } && game.RoomIndex <= game.CalculateLastUnlockedRoomIndexFromLevel(-1));
    }

    public void UpdateNavButtons()
    {
        var game = GameManager.Instance!;
        int room = game.RoomIndex, last = game.CalculateLastUnlockedRoomIndexFromInventory();
        bool isStatic = GameConfig.Instance is { UseStaticIslandBg: true };
        bool isSeasonal = game.CurrentRoomData.IsSeasonal;
        m_leftNavButton.Object.SetActive(IsAllowedSwitchRooms && room >= 1 && !isSeasonal);
        m_rightNavButton.Object.SetActive(IsAllowedSwitchRooms && room < last && !isStatic && !isSeasonal);
        m_peakNavButton.Object.SetActive(IsAllowedSwitchRooms && room == last && PeakLeagueManager.Instance is { IsActive: true } && !isStatic);
    }

    public void SetAllowedSwitchRooms(bool isAllowed)
    {
        IsAllowedSwitchRooms = isAllowed;
        UpdateNavButtons();
    }

    public void OnBarClicked()
    {
        if (IslandMenus.Instance is { Transitioning: true })
            return;
        Sounds.ButtonPress();
        PopupManager.Instance!.GetPopup<PopupWorldView>()?.Open();
    }

    public void OnPointerDown() => m_dragStart = PointerInView;

    public void OnPointerUp()
    {
        if (m_dragStart is not { } start)
            return;
        m_dragStart = null;
        var end = PointerInView;
        if (!IsInSwipeArea(end) || !IsAllowedSwitchRooms)
            return;
        var way = end - start;
        if (Math.Abs(way.X) <= MinSwipeDistance || Math.Abs(way.Y) >= MinSwipeDistance)
            return;
        if (way.X < 0)
            IslandMenus.Instance!.NextRoom();
        else
            IslandMenus.Instance!.PreviousRoom();
    }

    protected override void OnFirstRun()
    {
        World.Screen.Resized += PlaceAreaBar;
        OnRoomChanged();
    }

    protected override void OnDestroyed() => World.Screen.Resized -= PlaceAreaBar;

    /// <summary>The area lies over the room, but nothing of the room is behind it: whatever is touched there can be dragged instead.</summary>
    protected override void Tick()
    {
        var input = World.Input;
        if (input.IsPressed)
        {
            m_dragStart = null;
            if (!UIUtils.IsPointerOverUI && !RoomTouch.IsTaken && IsInSwipeArea(PointerInView) && IslandMenus.Instance is { Transitioning: false })
                OnPointerDown();
        }

        if (m_pointToGo is { IsPointing: true })
            m_dragStart = null;
        if (input.IsReleased)
            OnPointerUp();
    }

    protected override void OnDisabled() => m_dragStart = null;

    private bool IsInSwipeArea(Vector2 viewport)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        m_swipeArea.GetWorldCorners(corners);
        var min = Camera.Interface.WorldToViewport(corners[0]);
        var max = Camera.Interface.WorldToViewport(corners[2]);
        return viewport.X >= min.X && viewport.X <= max.X && viewport.Y >= min.Y && viewport.Y <= max.Y;
    }
}
