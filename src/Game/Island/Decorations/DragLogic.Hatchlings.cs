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
            if (inventory.GetHatchlingItem(id) == null)
                inventory.ApplyOperation(new Inventory.OperationAddHatchling(id, null, isNew: false));
        }
    }

    /// <summary>A hatchling moves into the room that the player is in.</summary>
    public void InviteHatchling(string hatchlingId) => UnlockHatchlings(hatchlingId);

    private void LoadHatchlings()
    {
    }

    private bool UnlockHatchlings(string hatchlingId) => true;
}
