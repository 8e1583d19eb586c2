/*
 * Fits the special offer button to the raid: the offer is looked up by its index in the running
 * raid's list. FindOffer also keeps the raid's own record of it, which the clock and the popup
 * read later, so the lookup has to come before both. Purchases and inventory changes have the
 * offer checked again.
 */
using Plumora.Engine;
using Plumora.Game.Economy;
using Plumora.Game.Framework;
using Plumora.Game.Player;
using srv;

namespace Plumora.Game.LiveEvents;

/// <summary>One place on the raid's map for an offer. The raid's record says which offers there are, and how long.</summary>
public sealed class RaidOfferButton : SpecialOfferButton
{
    private RaidOfferResponse? m_raidOfferResponse;

    protected override string OpenReason => "raid_offer_button";

    protected override bool IsAtHome => false;

    public static new Template MakeTemplate(int index) => MakeTemplate("Raid offer " + index, () => new RaidOfferButton { offerIndex = index });

    public OfferConfig.OfferData? GetActiveOffer(int index)
    {
        // Null when no raid runs or the list is shorter than the index; then there is no offer
        // either.
        m_raidOfferResponse = RaidLogic.Running?.RaidOffers.ElementAtOrDefault(index);
        return m_raidOfferResponse == null ? null : OfferConfig.Instance?.GetOfferData(m_raidOfferResponse.offerID);
    }

    /// <summary>The clock runs by the device's time, which may be wrong; how much is left, the server's time says.</summary>
    public override void TryStartCountDownClock()
    {
        if (m_raidOfferResponse is not { } raid || !m_countDownClock.Object.IsActive)
            return;
        m_countDownClock.StopClock();
        m_countDownClock.StartTime = World.Time.UtcNow;
        // The end is in milliseconds since the epoch. Only the length is taken from the server's
        // time and whole seconds are kept, so 90.7 seconds left become 90, counted from the
        // device's now even if its clock is an hour off.
        m_countDownClock.DurationInSeconds = (long)(TimeUtils.Epoch.AddMilliseconds(raid.endTime) - GameProgress.Instance!.ServerUtcNow).TotalSeconds;
        m_countDownClock.StartClock();
    }

    protected override OfferConfig.OfferData? FindOffer() => GetActiveOffer(offerIndex);

    protected override void OnFirstRun()
    {
        base.OnFirstRun();
        EventManager.ConnectFor(this, Events.RaidOfferPurchased, CheckSpecialOffer);
        EventManager.ConnectFor(this, Events.InventoryUpdate, CheckSpecialOffer);
    }

    protected override void TellPress(OfferConfig.OfferData offer) => GameAnalytics.UIAction("raid_offer", "click", "", "from_raid_event_screen");

    protected override void OpenPopup(string id)
    {
        var popup = PopupManager.Instance!.GetPopup<PopupSpecialOffer>()!;
        popup.SetOpeningReason(OpenReason);
        popup.CurrentOfferID = id;
        // Handed over before UpdateSpecialOfferData, whose result decides whether the popup opens
        // or only a warning is logged.
        popup.RaidOfferResponse = m_raidOfferResponse;
        if (popup.UpdateSpecialOfferData(fromRaid: true))
            popup.Open();
        else
            Log.Warning("There were some issues with special offer data -> dont' show the popup. Offer ID: " + id);
    }

    protected override void OnCountdownEnded() => SetRootUIActivity(false);
}
