/*
 * Carries out the move of an invited hatchling into the current room. UnlockHatchlings holds the
 * counters, books hatchling and reward in one inventory operation, brings the newcomer in, reports
 * the gains and lastly shows its decorations. The booking has to come before AddNewHatchling,
 * which looks the hatchling up in the inventory and gives up if it isn't there.
 */
using Plumora.Game.App;
using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.Island;

/// <summary>Somebody moves in, with what they bring along and what belongs to them.</summary>
public sealed partial class DragLogic
{
    private const string GiftAction = "gift_hatchling";

    private void UnlockHatchlings(string hatchlingId)
    {
        // What the hatchling brings still has to fly there; whoever invited it lets the counters go on.
        IslandMenus.Instance?.GachaButton?.CounterUpdateSuspended = true;
        if (PopupManager.Instance is { } popups)
            popups.StatusBar.CounterUpdateSuspended = true;

        var reward = GameManager.Instance!.CurrentRoomData.CalculateHatchlingReward(hatchlingId);
        Inventory.Instance!.ApplyOperation(new Inventory.OperationAddHatchling(hatchlingId, reward, isNew: true));
        AddNewHatchling(hatchlingId, 0);
        GameClient.Instance?.PlayerStatus(checkWallet: true, "HatchlingInvite");
        TellGain(hatchlingId, reward ?? []);
        // Asked after the hatchling is booked, so that the last one missing completes the room.
        if (CurrentRoom is { } room && GameConfig.IsAllHatchlingsUnlocked(room))
            EventManager.SendSimpleEvent(Events.RoomInvitationReceived);
        ShowBelongings(hatchlingId);
    }

    private void ShowBelongings(string hatchlingId)
    {
        if (m_decoRoot is not { IsAlive: true })
            return;
        foreach (var decoration in m_decoRoot.GetAllBelow<Decoration>(includeHidden: true))
        {
            // CreateDecoration returns false for what is already shown, so the event goes out only
            // for decorations that appear here.
            if (decoration.HatchlingId == hatchlingId && CreateDecoration(decoration))
                EventManager.SendEvent(new DecorationCreatedEvent(decoration, wasHatchlingUnlocked: true));
        }
    }

    private static void TellGain(string hatchlingId, InventoryRewardItem[] reward)
    {
        // Without a reward nothing is reported, not even the hatchling itself.
        if (reward.Length == 0)
            return;
        foreach (var item in reward)
        {
            if (CurrencyOf(item.type) is { } currency)
                GameAnalytics.CurrencyGain(new() { type = currency, amount = item.count, action = GiftAction });
        }

        GameAnalytics.ItemGain(new() { amount = 1, action = "reward_collection", actionSub1 = "hatchling", actionSub2 = hatchlingId });
    }

    /// <summary>
    /// Null marks an item that isn't one of these currencies; TellGain passes over it.
    /// </summary>
    private static GameAnalytics.CurrencyType? CurrencyOf(Inventory.ItemTypes type) => type switch
    {
        Inventory.ItemTypes.HardCoin => GameAnalytics.CurrencyType.Hard,
        Inventory.ItemTypes.BirdCoin => GameAnalytics.CurrencyType.Soft,
        Inventory.ItemTypes.GachaToken => GameAnalytics.CurrencyType.GachaToken1,
        Inventory.ItemTypes.GachaTokenGood => GameAnalytics.CurrencyType.GachaToken2,
        _ => null,
    };
}
