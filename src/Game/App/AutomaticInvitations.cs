using Plumora.Board;
using Plumora.Game.Framework;
using Plumora.Game.Hatchlings;
using Plumora.Game.Island;
using Plumora.Game.Player;

namespace Plumora.Game.App;

/// <summary>Hatchlings whose levels the player has passed long ago move in by themselves, each with its first outfit.</summary>
public static class AutomaticInvitations
{
    private const string Action = "hatchling_auto_invite";

    public static void Run(int lastLevelIndex)
    {
        if (Inventory.Instance is not { } inventory)
            return;
        var earned = (GameConfig.RoomConfigs ?? [])
            .TakeWhile(static room => !RoomData.IsSeasonalRoomId(room.roomId))
            .SelectMany(room => (room.roomHatchlings ?? []).TakeWhile(entry => entry.unlockLevel <= lastLevelIndex))
            .Where(entry => !entry.initiallyInRoom && inventory.GetHatchlingItem(entry.hatchling) == null);
        foreach (var entry in earned.ToList())
            Invite(inventory, entry.hatchling!);
    }

    private static void Invite(Inventory inventory, string id)
    {
        // One that the catalogue doesn't know yet would stay without its outfit for good; it comes at a later start.
        if (IslandData.Instance?.GetHatchlingInfo(id)?.outfits.FirstOrDefault()?.outfitId is not { } outfit)
            return;
        inventory.ApplyOperation(new Inventory.OperationAddHatchling(id, GameManager.Instance?.CurrentRoomData.CalculateHatchlingReward(id), true));
        Log.Info("Auto invite hatchling " + id);
        TellGain("hatchling", id);
        if (inventory.GetOutfitItem(outfit) == null)
        {
            inventory.ApplyOperation(new Inventory.OperationBuy(Inventory.NewOutfitItem(outfit), 0, 1, Inventory.ItemTypes.BirdCoin));
            TellGain("outfit", outfit);
        }

        if (inventory.GetHatchlingItem(id) is not { } hatchling)
            return;
        hatchling.outfitId = outfit;
        // The server dresses it too, or its next answer would undress it here.
        inventory.ApplyOperation(new Inventory.OperationUpdateItem(hatchling));
    }

    private static void TellGain(string kind, string id) => GameAnalytics.Send("item_gain", new Dictionary<string, string>
    {
        ["amount"] = "1",
        ["action"] = Action,
        ["sub_action"] = kind,
        ["sub_action_2"] = id,
    });
}
