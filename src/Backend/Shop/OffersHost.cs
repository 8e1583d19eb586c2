using Plumora.Backend.Players;
using Plumora.Game.Player;
using srv;
using ItemTypes = Plumora.Game.Player.Inventory.ItemTypes;
using OfferType = Plumora.Game.Economy.OfferConfig.OfferType;

namespace Plumora.Backend.Shop;

/// <summary>Sells offers for gems, and gives the free steps of chains.</summary>
internal sealed class OffersHost : FeatureHost
{
    public override bool CountsAlone => true;

    public override void AddCalls(CallBook calls)
    {
        calls.Add("/offer/gem/purchase", static (visit, call) => Sell(visit, call.Body<Wish>().offerId));
        calls.Add("/offer/stepup/claimfreestep", static (visit, call) => GiveFreeStep(visit, call.Body<Wish>().stepUpOfferId));
    }

    public override void Tell(Visit visit, PlayerStatusResponse status) => status.stepUpOfferProgress = [.. visit.Own<ChainBook>().chains];

    public override void BringBack(Visit visit, PlayerStatusResponse known) => visit.Own<ChainBook>().chains =
        [.. known.stepUpOfferProgress.Concat(visit.Own<ChainBook>().chains).DistinctBy(static chain => chain.offerId)];

    public override bool Allows(Visit visit, Inventory.OperationBase operation) => operation is Inventory.OperationStepUpOfferProgress;

    public override void Follow(Visit visit, Inventory.OperationBase operation)
    {
        if (operation is not Inventory.OperationStepUpOfferProgress step)
            return;
        if (step.levelIndex == 0)
            ChainBook.Start(visit, step.stepUpOfferId);
        else
            ChainBook.Advance(visit, step.stepUpOfferId, step.levelIndex);
    }

    private static PlayerStatusResponse Sell(Visit visit, string id)
    {
        if (visit.Settings.Shop.FindOffer(id) is not { offerType: OfferType.GemOffer, gemPrice: > 0 } offer)
            throw new RefusedCallException("No such offer for gems");
        if (!visit.Player.CanConsume(ItemTypes.HardCoin, offer.gemPrice))
            throw new RefusedCallException("The player has too few gems");
        visit.Player.ConsumeCoins(ItemTypes.HardCoin, offer.gemPrice);
        return HandOut(visit, offer.productId);
    }

    private static PlayerStatusResponse GiveFreeStep(Visit visit, string chainId)
    {
        if (visit.Own<ChainBook>().Find(chainId) is not { } chain || ChainBook.FindNext(visit, chain) is not { offerType: OfferType.FreeOffer } step)
            throw new RefusedCallException("The next step isn't free");
        return HandOut(visit, step.productId);
    }

    private static PlayerStatusResponse HandOut(Visit visit, string? productId)
    {
        var product = visit.Settings.Shop.FindProduct(productId) ?? throw new RefusedCallException("Nobody knows the product");
        visit.ProductRewards.Add(Counter.HandOut(visit, product));
        ChainBook.TakeStep(visit, productId!);
        return new PlayerStatusResponse();
    }

    private sealed class Wish
    {
        public string offerId = "", stepUpOfferId = "";
    }
}
