using Plumora.Engine;
using Plumora.Game.Economy;
using Plumora.Game.Framework;
using Plumora.Game.Level;

namespace Plumora.Game.Island;

/// <summary>
/// The island's interface, and the ways between its rooms. It goes along from room to room and ends with the next other scene.
/// </summary>
public sealed partial class IslandMenus : SceneSingleton<IslandMenus, SingletonPolicyBase>
{
    public GachaButton? m_gachaButton;

    /// <summary>How a room makes way for the next one.</summary>
    public enum TransitionStyle
    {
        Circle = 0,
        SideSwipe = 1,
    }

    /// <summary>Decides what stands in the room and who is at home.</summary>
    public DragLogic BuildControl { get; private set; } = null!;

    public PlayNextLevelButton PlayButton { get; private set; } = null!;
    public IslandShopButton CollectionButton { get; private set; } = null!;
    public IslandNavigation Navigation { get; private set; } = null!;
    public GachaButton? GachaButton => m_gachaButton;

    /// <summary>Where flying keys go.</summary>
    public UIRect? GachaButtonTarget => m_gachaButton?.Transform as UIRect;

    public Camera UICamera => Camera.Interface;
    public Camera InterfaceCamera => Camera.Interface;

    /// <summary>The player has never been in this room before.</summary>
    public bool IsRoomFirstStart { get; set; }

    /// <summary>The player comes home from the win that the area bar doesn't show yet.</summary>
    public bool LevelCompleteEntry { get; set; }

    public bool IsAllowedSwitchRooms => Navigation.IsAllowedSwitchRooms;

    public bool Transitioning => false;

    public void SetAllowedSwitchRooms(bool isAllowed) => Navigation.SetAllowedSwitchRooms(isAllowed);

    /// <summary>For whoever builds a room's scene: the menus that came along from the room before, or new ones.</summary>
    public static IslandMenus Enter() => Instance ?? Template.Make().Get<IslandMenus>()!;

    public void GoToSelectedRoom(int index, TransitionStyle style)
    {
    }

    public void GoToSelectedRoom(string roomId, TransitionStyle style)
    {
    }

    public void ReloadRoom(TransitionStyle style)
    {
    }

    public void PreviousRoom()
    {
    }

    public void NextRoom()
    {
    }

    public void PeakRoom()
    {
    }

    public void ExitPeakRoom()
    {
    }

    public void PeakRoomWithoutTransition(bool startup)
    {
    }

    /// <summary>Only the island is seen, without anything to press.</summary>
    public void EnterCutsceneMode()
    {
    }

    public void ExitCutsceneMode()
    {
    }

    /// <summary>Starts the invitation if its room can be entered already; answers whether it has.</summary>
    public bool NotifyNewHatchlingAvailable(string hatchlingId) => false;

    public void NotifyQuestStarted()
    {
    }

    public static bool ShowPreRegReward(bool checkOtherPopups) => false;

    public static bool ShowPromoReward(bool checkOtherPopups) => false;
}
