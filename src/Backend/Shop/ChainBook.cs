using Plumora.Backend.Players;
using Plumora.Game.Economy;
using srv;
using OfferType = Plumora.Game.Economy.OfferConfig.OfferType;

namespace Plumora.Backend.Shop;

/// <summary>How far a player has come in each chain of offers.</summary>
internal sealed class ChainBook
{
    public List<StepUpOfferProgress> chains = [];

    /// <summary>A running chain doesn't start over, or its free steps could be had again and again.</summary>
    public static void Start(Visit visit, string? id)
    {
        if (visit.Settings.Shop.FindOffer(id) is not { offerType: OfferType.StepUpOffer } chain)
            return;
        var own = visit.Own<ChainBook>();
        if (own.Find(id) is { } known)
        {
            if (visit.NowMs < known.timeTriggered + chain.offerDurationInSeconds * 1000L && !visit.Settings.HasCheats)
                return;
            own.chains.Remove(known);
        }

        own.chains.Add(new StepUpOfferProgress { offerId = id!, timeTriggered = visit.NowMs });
    }

    /// <summary>The game has seen steps being paid. Only those that the store has sold count.</summary>
    public static void Advance(Visit visit, string? id, int progress)
    {
        if (visit.Own<ChainBook>().Find(id) is not { } own)
            return;
        while (own.progress < progress && FindNext(visit, own) is { offerType: OfferType.NormalOffer } step && IsPaid(visit, step.productId))
            own.progress++;
    }

    /// <summary>Whatever was sold may have been the next step of a chain.</summary>
    public static void TakeStep(Visit visit, string productId)
    {
        foreach (var own in visit.Own<ChainBook>().chains.Where(own => FindNext(visit, own)?.productId == productId))
            own.progress++;
    }

    public static OfferConfig.OfferData? FindNext(Visit visit, StepUpOfferProgress own) =>
        visit.Settings.Shop.FindOffer((visit.Settings.Shop.FindOffer(own.offerId)?.childOffers ?? []).ElementAtOrDefault(own.progress));

    public StepUpOfferProgress? Find(string? id) => chains.Find(chain => chain.offerId == id);

    private static bool IsPaid(Visit visit, string? product) => visit.Transaction.Get<long>(
        "SELECT COUNT(*) FROM purchases WHERE player = $1 AND product = $2 AND id NOT IN (SELECT purchase FROM deliveries)", visit.PlayerId, product) > 0;
}
