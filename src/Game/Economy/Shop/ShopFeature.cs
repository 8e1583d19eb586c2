using Plumora.Engine;
using Plumora.Game.Debug;
using Plumora.Game.Framework;
using Plumora.Game.Island;
using Plumora.Game.Player;
using srv;

namespace Plumora.Game.Economy;

public sealed class ShopFeature : Feature, IHasManagers, IHasRecords, IHasIslandButtons, IHasDebugPages
{
    private const int MostOffers = 5;

    /// <summary>They keep what they have received with the player.</summary>
    int IPlace<IHasManagers>.Number => 50;

    public IEnumerable<Template> Managers => [Template.Of<ShopConfig>(), Template.Of<ShopOrderConfig>(), Template.Of<OfferConfig>()];

    /// <summary>Each place hides itself while it has nothing to offer, since it must still hear of what comes.</summary>
    public IEnumerable<IslandButton> IslandButtons => Enumerable.Range(0, MostOffers).Select(static place =>
        new IslandButton(IslandButton.Place.Offers, SpecialOfferButton.MakeTemplate(place), static () => true));

    public IEnumerable<DebugPage> DebugPages => [new DebugPage(19, "Offer Popup", static (panel, page) =>
    {
        foreach (var offer in OfferConfig.Instance?.OfferDatas ?? [])
            panel.AddButton(page, offer.uniqueOfferId ?? "", () => OfferConfig.DebugShowOffer(offer), isLeftColumn: false);
    })];

    public void Load(PlayerRecords player)
    {
        player.StepUpOffers.Clear();
        player.Deliveries.Clear();
        player.AwaitedPass = null;
    }

    public void TakeOver(PlayerRecords player, PlayerStatusResponse status)
    {
        player.StepUpOffers = [.. status.stepUpOfferProgress];
        // A purchase that got no answer arrives together with the next one, perhaps of the same product.
        foreach (var given in (status.rewards ?? []).GroupBy(static given => given.iapProduct ?? ""))
            player.Deliveries[given.Key] = [.. given.SelectMany(static goods => goods.rewards)];
    }

    public void Tell(PlayerRecords player, PlayerStatusResponse known) => known.stepUpOfferProgress = [.. player.StepUpOffers];
}
