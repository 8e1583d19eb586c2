using Plumora.Game.Framework;
using Plumora.Game.Hatchlings;
using Plumora.Game.Island;
using Plumora.Game.Player;

namespace Plumora.Game.App;

/// <summary>Hatchlings whose levels the player has passed move in by themselves when nobody invited them; none stays without a first outfit.</summary>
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
            .Where(static entry => !entry.initiallyInRoom);
        foreach (var entry in earned.ToList())
            Invite(inventory, entry.hatchling!);
    }

    private static void Invite(Inventory inventory, string id)
    {
        // One that the catalogue doesn't know yet would stay without its outfit for good; it comes at a later start.
        if (IslandData.Instance?.GetHatchlingInfo(id)?.outfits is not [{ outfitId: { } first }, ..] outfits)
            return;
        bool livesHere = inventory.GetHatchlingItem(id) != null;
        // Whoever closes the game while a newcomer waits for its first outfit isn't asked again.
        if (livesHere && outfits.Any(outfit => inventory.GetOutfitItem(outfit.outfitId) != null))
            return;
        if (!livesHere)
        {
            inventory.ApplyOperation(new Inventory.OperationAddHatchling(id, GameManager.Instance?.CurrentRoomData.CalculateHatchlingReward(id), true));
            Log.Info("Auto invite hatchling " + id);
            TellGain("hatchling", id);
        }

        HatchlingFlows.StartTimeOf(id);
        if (inventory.GetOutfitItem(first) == null)
        {
            inventory.ApplyOperation(new Inventory.OperationBuy(Inventory.NewOutfitItem(first), 0, 1, Inventory.ItemTypes.BirdCoin));
            TellGain("outfit", first);
        }

        if (inventory.GetHatchlingItem(id) is not { } hatchling)
            return;
        hatchling.outfitId = first;
        // The server dresses it too, or its next answer would undress it here.
        inventory.ApplyOperation(new Inventory.OperationUpdateItem(hatchling));
    }

    private static void TellGain(string kind, string id) =>
        GameAnalytics.ItemGain(new GameAnalytics.ItemGainParams { amount = 1, action = Action, actionSub1 = kind, actionSub2 = id });
}
