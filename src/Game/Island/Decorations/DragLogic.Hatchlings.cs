using Plumora.Game.App;
using Plumora.Game.Framework;
using Plumora.Game.Hatchlings;
using Plumora.Game.Player;

namespace Plumora.Game.Island;

/// <summary>Who lives in the room.</summary>
public sealed partial class DragLogic
{
    /// <summary>Those who live in a room from the first.</summary>
    public static void CreateInitialDecorationsAndHatchlings(GameConfig.RoomConfig room)
    {
        var inventory = Inventory.Instance!;
        foreach (string id in GameConfig.GetInitialHatchlingIds(room))
        {
            if (inventory.GetHatchlingItem(id) != null)
                continue;
            GameAnalytics.ItemGain(new() { amount = 1, action = "initial_balance", actionSub1 = "hatchling", actionSub2 = id });
            inventory.ApplyOperation(new Inventory.OperationAddHatchling(id, null, isNew: false));
        }
    }

    /// <summary>
    /// For who comes to live with the player without an invitation, as a season's hatchling does. If the player stands in its room, it is
    /// there at once, with what belongs to it.
    /// </summary>
    public static void TakeIn(string hatchlingId)
    {
        if (Inventory.Instance is not { } inventory || inventory.GetHatchlingItem(hatchlingId) != null)
            return;
        GameAnalytics.ItemGain(new() { amount = 1, action = "initial_balance", actionSub1 = "hatchling", actionSub2 = hatchlingId });
        inventory.ApplyOperation(new Inventory.OperationAddHatchling(hatchlingId, null, isNew: false));
        if (IslandMenus.Instance is not { } menus || CurrentRoom is not { } room
            || inventory.GetHatchlingItemsInRoom(room).FirstOrDefault(item => item.stringId == hatchlingId) is not { } newcomer)
        {
            return;
        }

        SimManager.Instance?.BringHome(newcomer);
        menus.BuildControl.OnInventoryUpdate();
    }

    /// <summary>A hatchling moves into the room that the player is in.</summary>
    public void InviteHatchling(string hatchlingId)
    {
        UnlockHatchlings(hatchlingId);
        GameAnalytics.MapSummaryState.hatchlingUnlocks++;
    }

    private void LoadHatchlings()
    {
        if (CurrentRoom is not { } room)
            return;
        int index = 0;
        foreach (var item in Inventory.Instance!.GetHatchlingItemsInRoom(room).ToList())
            AddNewHatchling(item.stringId!, index++);
    }

    /// <summary>A newcomer walks in; the first of all tells about a room that the player doesn't know.</summary>
    private static void AddNewHatchling(string hatchlingId, int index)
    {
        if (Inventory.Instance!.GetHatchlingItem(hatchlingId) is not { } item)
            return;
        bool isNew = item.isNew;
        item.isNew = false;
        if (SimManager.Instance?.BringHome(item) is not { } agent)
            return;
        if (isNew)
            agent.SetAsNew();
        if (index == 0 && GameProgress.Instance!.NeedShowRoomIntro(GameManager.Instance!.RoomIndex))
            agent.ShowRoomIntro();
    }
}
