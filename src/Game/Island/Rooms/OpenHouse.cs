using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.Island;

/// <summary>For those who only look at a room: everybody is at home, also when the server knows better.</summary>
public sealed class OpenHouse : Component
{
    public RoomPlan Plan { get; init; } = new();

    protected override void OnCreate()
    {
        EventManager.ConnectFor(this, Events.InventoryUpdate, Invite);
        Invite();
    }

    private void Invite()
    {
        if (Inventory.Instance is not { } inventory || GameConfig.GetRoomConfig(GameManager.Instance!.RoomIndex) is not { } room)
            return;
        foreach (var entry in room.roomHatchlings ?? [])
        {
            if (inventory.GetHatchlingItem(entry.hatchling) == null)
                inventory.ApplyOperation(new Inventory.OperationAddHatchling(entry.hatchling!, null, isNew: false));
        }

        foreach (string gift in Plan.Decorations.Select(static decoration => decoration.Gift).Distinct())
        {
            if (gift.Length > 0 && !inventory.HasDecoration(gift))
                inventory.AddDecoration(gift);
        }
    }
}
