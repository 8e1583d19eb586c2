using Plumora.Game;
using Plumora.Game.Player;
using ItemTypes = Plumora.Game.Player.Inventory.ItemTypes;

namespace Plumora.Backend;

/// <summary>Does whatever an honest game does, at random, and keeps its own account of the money.</summary>
internal sealed class BusyPlayer(GameStage device, int seed)
{
    private readonly Random m_chance = new(seed);

    public int Coins { get; private set; } = 100;

    public int Gems { get; private set; } = 100;

    /// <summary>What the hatchling was dressed in last.</summary>
    public string? Outfit { get; private set; }

    public void Act()
    {
        int amount = m_chance.Next(1, 50);
        var player = PlayerState.Current;
        switch (m_chance.Next(10))
        {
            case 0 or 1:
                device.Progress.SetLastLevelIndex(device.Progress.LastLevelIndex + 1);
                device.Progress.ResetLastLevelAttempts();
                Coins += Do(new Inventory.OperationLevel(true, device.Progress.LastLevelIndex - 1, amount, 0, null, null, 0, 0)) ? amount : 0;
                break;
            case 2:
                device.Progress.IncLastLevelAttempts(1);
                Do(new Inventory.OperationLevel(false, device.Progress.LastLevelIndex, 0, 0, null, null, 0, 0));
                break;
            case 3:
                Coins -= Do(new Inventory.OperationWithdrawMoney(ItemTypes.BirdCoin, amount, "test")) ? amount : 0;
                break;
            case 4:
                Coins += Do(new Inventory.OperationAddItem(ItemTypes.BirdCoin, null, amount)) ? amount : 0;
                break;
            case 5:
                Gems -= Do(new Inventory.OperationExtraTurns(1)) ? 1 : 0;
                break;
            case 6:
                Gems -= Do(new Inventory.OperationBuy(player.First(ItemTypes.BoosterHammer)!, 8, 1, ItemTypes.HardCoin)) ? 8 : 0;
                break;
            case 7:
                Do(new Inventory.OperationUse(player.First(ItemTypes.BoosterHammer)!, 1));
                break;
            case 8 when device.Progress.LastLevelIndex >= 2:
                Do(new Inventory.OperationAddHatchling("ch1_h1_pip", null, true));
                Do(new Inventory.OperationBuy(Inventory.NewOutfitItem("ch1_h1_outfit" + m_chance.Next(1, 6)), 0, 1, ItemTypes.BirdCoin));
                break;
            default:
                var gift = new LevelBoundInventoryItem("ExtraMoves", 3, "offline_gacha", device.Progress.LastLevelIndex);
                Do(new Inventory.OperationBuy(gift, 0, 3, ItemTypes.BirdCoin));
                if (amount % 2 == 0 && device.Inventory.GetLevelGift() is { } owned)
                    Do(new Inventory.OperationUse(owned, 1));
                break;
        }

        Dress();
    }

    private void Dress()
    {
        var outfits = device.Inventory.GetOutfitItems().ToList();
        if (device.Inventory.GetHatchlingItem("ch1_h1_pip") is not { } hatchling || outfits.Count == 0)
            return;
        Outfit = hatchling.outfitId = outfits[m_chance.Next(outfits.Count)].stringId;
        device.Inventory.ApplyOperation(new Inventory.OperationUpdateItem(hatchling));
    }

    private bool Do(Inventory.OperationBase operation)
    {
        device.Inventory.ApplyOperation(operation);
        return operation.Result == Inventory.OperationResult.Succeed;
    }
}
