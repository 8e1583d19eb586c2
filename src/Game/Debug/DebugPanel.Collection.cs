using Plumora.Game.Framework;
using Plumora.Game.Hatchlings;
using Plumora.Game.Island;
using Plumora.Game.Player;

namespace Plumora.Game.Debug;

/// <summary>Fills the album: hatchlings, outfits, decorations.</summary>
public sealed partial class DebugPanel
{
    private static Inventory Belongings => Inventory.Instance!;

    public static void UnlockHatchlings(bool seasonal) => UnlockHatchlings(room => RoomData.IsSeasonalRoomId(room.roomId) == seasonal);

    public static void UnlockHatchlings(string roomId) => UnlockHatchlings(room => room.roomId == roomId);

    public static void UnlockHatchling(string hatchlingId) =>
        Belongings.ApplyOperation(new Inventory.OperationAddHatchling(hatchlingId, null, isNew: false));

    public static void Unlock5MoreOutfits(bool ownedHatchlings, string except) => UnlockOutfits(5, ownedHatchlings, except);

    public static void UnlockAllOutfits(bool ownedHatchlings, string except) => UnlockOutfits(int.MaxValue, ownedHatchlings, except);

    /// <summary>The next ones that are missing, in the order of the album, of those who live here or of all.</summary>
    public static void UnlockOutfits(int amount, bool ownedHatchlings, string except) => UnlockOutfits(MissingOutfits(ownedHatchlings, except).Take(amount));

    public static void UnlockOutfits(OutfitInfo.Rarity2 rarity, bool ownedHatchlings, string except) =>
        UnlockOutfits(MissingOutfits(ownedHatchlings, except).Where(outfit => outfit.rarity2 == rarity));

    public static void UnlockOutfit(string outfitId)
    {
        Belongings.ApplyOperation(new Inventory.OperationBuy(Inventory.NewOutfitItem(outfitId), 0, 1, Inventory.ItemTypes.BirdCoin));
        Log.Info("You now own " + outfitId);
    }

    public static void UndressAllHatchlings()
    {
        foreach (var hatchling in Belongings.GetHatchlingItems().Reverse().ToArray())
            Belongings.UndressHatchling(hatchling.stringId!);
    }

    /// <summary>One at a time, so that each is seen to arrive.</summary>
    public static void UnlockDecorations(IEnumerable<string> decos)
    {
        var owned = Belongings.GetItemsByType(Inventory.ItemTypes.Decoration).Select(static item => item.stringId).ToHashSet();
        if (decos.FirstOrDefault(id => !owned.Contains(id)) is not { } missing)
            return;
        Belongings.ApplyOperation(new Inventory.OperationAddItem(Inventory.ItemTypes.Decoration, missing, 1));
        EventManager.SendEvent(new DecorationClaimedEvent(missing));
    }

    private static void UnlockHatchlings(Predicate<GameConfig.RoomConfig> test)
    {
        foreach (var entry in (GameConfig.RoomConfigs ?? []).Where(room => test(room)).SelectMany(static room => room.roomHatchlings ?? []))
            UnlockHatchling(entry.hatchling ?? "");
    }

    private static void UnlockOutfits(IEnumerable<OutfitInfo> outfits)
    {
        foreach (var outfit in outfits.ToArray())
            UnlockOutfit(outfit.outfitId);
    }

    private static IEnumerable<OutfitInfo> MissingOutfits(bool ownedHatchlings, string except)
    {
        var catalogue = IslandData.Instance!;
        var outfits = ownedHatchlings
            ? Belongings.GetHatchlingItems().SelectMany(item => catalogue.GetHatchlingSupportedOutfits(item.stringId) ?? [])
            : catalogue.m_hatchlingsData.SelectMany(static hatchling => hatchling.outfits);
        return outfits.Where(outfit => !outfit.isHidden && outfit.outfitId != except && Belongings.GetOutfitItem(outfit.outfitId) == null);
    }
}
