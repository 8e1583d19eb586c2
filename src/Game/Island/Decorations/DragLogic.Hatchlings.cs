using System.Numerics;
using Plumora.Engine;
using Plumora.Game.App;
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
            if (inventory.GetHatchlingItem(id) == null)
                inventory.ApplyOperation(new Inventory.OperationAddHatchling(id, null, isNew: false));
        }
    }

    /// <summary>A hatchling moves into the room that the player is in.</summary>
    public void InviteHatchling(string hatchlingId) => UnlockHatchlings(hatchlingId);

    private void LoadHatchlings()
    {
        if (CurrentRoom is not { } room)
            return;
        int index = 0;
        foreach (var item in Inventory.Instance!.GetHatchlingItemsInRoom(room).ToList())
            AddNewHatchling(item.stringId!, index++);
    }

    private bool UnlockHatchlings(string hatchlingId)
    {
        var reward = GameManager.Instance!.CurrentRoomData.CalculateHatchlingReward(hatchlingId);
        Inventory.Instance!.ApplyOperation(new Inventory.OperationAddHatchling(hatchlingId, reward, isNew: true));
        AddNewHatchling(hatchlingId, 0);
        return true;
    }

    /// <summary>Until they come to life, hatchlings stand about.</summary>
    private static void AddNewHatchling(string hatchlingId, int index)
    {
        var standing = new SceneObject("Hatchling" + index) { Tag = RoomTags.Hatchling, Layer = RoomLayers.Hatchling };
        standing.Transform.LocalPosition = new Vector3(index * 1.8f - 1.8f, 0, -8 - index % 2 * 1.5f);
        var figure = new SceneObject("Figure", standing).Add<Figure>().Load("hatchling", "default", hatchlingId);
        figure.SetAnimation(0, "LOOP_IDLE", loop: true);
        standing.Add(new HatchlingBT { m_hatchlingId = hatchlingId, m_skelAnim = figure });
    }
}
