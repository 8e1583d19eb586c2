using Plumora.Engine;
using Plumora.Game.Economy;

namespace Plumora.Game.LiveEvents;

/// <summary>One place for an offer that belongs to the pass.</summary>
public sealed class BattlePassBoostOfferButton : SpecialOfferButton
{
    protected override string OpenReason => "battlepass_boost_offer_button";

    protected override bool IsAtHome => false;

    public static new Template MakeTemplate(int index) => MakeTemplate("Boost " + index, () => new BattlePassBoostOfferButton { offerIndex = index });

    protected override OfferConfig.OfferData? FindOffer() =>
        OfferConfig.Instance is { } offers && offers.GetActiveBattlePassBoostOffer(offerIndex) is { } offer && offers.IsOfferRunningV2(offer) ? offer : null;
}
