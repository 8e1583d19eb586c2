using Plumora.Engine;

namespace Plumora.Game.Island;

/// <summary>The ways to the rooms beside this one, and how far the player has come in it.</summary>
public sealed partial class IslandNavigation : Component
{
    public AreaBar? AreaBar { get; private set; }

    /// <summary>Whether the ways may be seen at all.</summary>
    public bool IsAllowedSwitchRooms { get; private set; } = true;

    public void OnRoomChanged()
    {
    }

    public void UpdateNavButtons()
    {
    }

    public void SetAllowedSwitchRooms(bool isAllowed)
    {
        IsAllowedSwitchRooms = isAllowed;
        UpdateNavButtons();
    }
}
