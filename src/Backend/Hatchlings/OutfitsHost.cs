using Plumora.Backend.Players;
using Plumora.Game.Hatchlings;
using Plumora.Game.Player;
using srv;
using ItemTypes = Plumora.Game.Player.Inventory.ItemTypes;

namespace Plumora.Backend.Hatchlings;

/// <summary>What hatchlings wear: made, improved, and rewarded once there is nothing left to make.</summary>
internal sealed class OutfitsHost : FeatureHost
{
    /// <summary>Players below this version collected outfits before there was anything to craft them from.</summary>
    private const int CraftingVersion = -3;

    private const int WelcomeTokens = 3000;

    public override void AddCalls(CallBook calls)
    {
        calls.Add("/outfits/craft", static (visit, call) => Craft(visit, call.Text("outfitId")));
        calls.Add("/outfits/levelup", static (visit, call) => LevelUp(visit, call.Text("outfitId")));
        calls.Add("/outfits/collection/reward", static (visit, call) => Reward(visit, call.Text("hatchlingId")));
        calls.Add("/outfits/migrate", static (visit, _) => Migrate(visit));
    }

    private static GachaTokenConsumeResponse Craft(Visit visit, string outfitId)
    {
        var (hatchling, outfit) = Find(visit, outfitId);
        if (visit.Player.GetHatchling(hatchling.stringId) == null)
            throw new RefusedCallException("The hatchling hasn't moved in");
        if (visit.Player.First(ItemTypes.Outfit, outfitId) != null)
            throw new RefusedCallException("The outfit is owned already");
        var room = Array.Find(visit.Player.Config().roomConfigs ?? [], room => Array.Exists(room.roomHatchlings ?? [], entry => entry.hatchling == hatchling.stringId));
        Take(visit, OutfitPrice.OfCraft(room, outfit.rarity2));
        visit.Player.AddItem(new InventoryItemBase(ItemTypes.Outfit, outfitId, 1) { level = 1 });
        return new GachaTokenConsumeResponse();
    }

    private static GachaTokenConsumeResponse LevelUp(Visit visit, string outfitId)
    {
        var (_, outfit) = Find(visit, outfitId);
        if (visit.Player.First(ItemTypes.Outfit, outfitId) is not { level: < OutfitPrice.TopLevel } owned)
            throw new RefusedCallException("The outfit can't be improved");
        Take(visit, OutfitPrice.OfLevelUp(HatchlingCatalogue.FindLevelUpPrice(visit.Settings.Catalogue.levelUpPrices, owned.level, outfit.rarity2)));
        owned.level++;
        return new GachaTokenConsumeResponse();
    }

    private static GachaTokenConsumeResponse Reward(Visit visit, string hatchlingId)
    {
        if (!visit.Settings.Catalogue.hatchlings.TryGetValue(hatchlingId, out var hatchling) || visit.Player.GetHatchling(hatchlingId) is not { } owned)
            throw new RefusedCallException("The hatchling hasn't moved in");
        if (!hatchling.GetCollectibleOutfits().All(outfit => visit.Player.First(ItemTypes.Outfit, outfit.outfitId) != null))
            throw new RefusedCallException("Some outfits are still missing");
        if (owned.allOutfitsReward)
            return new GachaTokenConsumeResponse { errorMsg = "Full collection reward already claimed for hatchling" };
        owned.allOutfitsReward = true;
        return new GachaTokenConsumeResponse { giftItems = visit.Rewards.Grant(hatchling.rewards.Select(visit.Rewards.Draw), "collection") };
    }

    private static GachaTokenConsumeResponse Migrate(Visit visit)
    {
        if (visit.File.playerVersion >= CraftingVersion)
            throw new RefusedCallException("The player is up to date");
        visit.File.playerVersion = CraftingVersion;
        var tokens = new GachaGiftItem { type = ItemTypes.CraftingToken, stringId = nameof(ItemTypes.CraftingToken), count = WelcomeTokens };
        return new GachaTokenConsumeResponse { giftItems = visit.Rewards.Grant([tokens], "migration") };
    }

    private static (HatchlingInfo Hatchling, OutfitInfo Outfit) Find(Visit visit, string outfitId) =>
        visit.Settings.Catalogue.FindOutfit(outfitId) is ({ } hatchling, { isHidden: false } outfit) ? (hatchling, outfit) : throw new RefusedCallException("Nobody knows the outfit");

    /// <summary>All of a price or nothing.</summary>
    private static void Take(Visit visit, OutfitPrice? asked)
    {
        if (asked is not { } price)
            throw new RefusedCallException("The outfit has no price");
        (ItemTypes Type, int Amount)[] costs = [(ItemTypes.CraftingToken, price.Linear), (ItemTypes.CraftingEventToken, price.Season), (ItemTypes.BirdCoin, price.Gold)];
        if (!Array.TrueForAll(costs, cost => cost.Amount >= 0 && visit.Player.CanConsume(cost.Type, cost.Amount)))
            throw new RefusedCallException("The player can't pay for it");
        foreach (var (type, amount) in costs)
            visit.Player.ConsumeCoins(type, amount);
    }
}
