using Plumora.Backend.Players;
using Plumora.Game.Player;
using srv;

namespace Plumora.Backend.Outfits;

/// <summary>What hatchlings wear.</summary>
internal sealed class OutfitsHost : FeatureHost
{
    /// <summary>Players below this version collected outfits before there was anything to craft them from.</summary>
    private const int CraftingVersion = -3;

    private const int WelcomeTokens = 3000;

    public override void AddCalls(CallBook calls) => calls.Add("/outfits/migrate", static (visit, _) => Migrate(visit));

    private static GachaTokenConsumeResponse Migrate(Visit visit)
    {
        if (visit.File.playerVersion >= CraftingVersion)
            throw new RefusedCallException("The player is up to date");
        visit.File.playerVersion = CraftingVersion;
        var tokens = new GachaGiftItem { type = Inventory.ItemTypes.CraftingToken, stringId = nameof(Inventory.ItemTypes.CraftingToken), count = WelcomeTokens };
        return new GachaTokenConsumeResponse { giftItems = visit.Rewards.Grant([tokens], "migration") };
    }
}
