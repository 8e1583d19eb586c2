using Plumora.Game.LiveEvents;

namespace Plumora.Game.Economy;

/// <summary>What the screens ask.</summary>
public sealed partial class OfferConfig
{
    private const int UsualSeconds = 43200;

    public bool HasCachedOffers => GetCacheOffer() != null;

    /// <summary>The most important first; none when no offer runs. Free steps and passes aren't shown by themselves.</summary>
    public List<OfferData>? GetCacheOffer() => Stored.Running.Values.All(static offer => offer == null) ? null :
    [
        .. Stored.Running.Values.OfType<OfferData>().Where(static offer => offer.offerType is not (OfferType.FreeOffer or OfferType.BattlePass))
            .OrderByDescending(static offer => offer.priority).ThenBy(static offer => offer.uniqueOfferId, StringComparer.Ordinal),
    ];

    public bool IsOfferRunningV2(OfferData? offer) => GetCurrentOfferDataV2(offer?.uniqueOfferId) != null;

    /// <summary>As it was when it began.</summary>
    public OfferData? GetCurrentOfferDataV2(string? id) => Stored.Running.GetValueOrDefault(id ?? "");

    /// <summary>Seconds since 1970.</summary>
    public long GetCurrentOfferStartTimeV2(string? id) => Stored.Starts.TryGetValue(id ?? "", out long start) ? start : Now;

    public int GetCurrentOfferDurationV2(string? id) => GetCurrentOfferDataV2(id)?.offerDurationInSeconds ?? UsualSeconds;

    public bool GetShowCountdownTimerV2(string? id) => GetCurrentOfferDataV2(id) is { showCountdownTimer: true };

    public bool CanShowOfferPopupV2(string? id) => Stored.Triggered.Contains(id ?? "");

    /// <summary>An offer that opens by itself begins with that.</summary>
    public bool HasOfferPopupBeenShownV2(string? id) => GetCurrentOfferDataV2(id) != null;

    public bool IsWaitingToShowAnyOfferPopupV2 => Stored.Triggered.Any(id => GetCurrentOfferDataV2(id) == null);

    /// <summary>The services have switched it on.</summary>
    public bool IsOfferBeingDeployedByLumet(string? id) => id != null && m_availableOffers.Contains(id);

    /// <summary>The most important of those that wait for the island, or none.</summary>
    public string? GetOfferShouldShowPopup() => FindTriggered().FirstOrDefault()?.uniqueOfferId;

    /// <summary>What is worth showing to who has no moves left, or none. The pass needn't run as an offer.</summary>
    public OfferData? GetOfferForOutOfMoves()
    {
        if (BattlePassLogic.Running is { PremiumUnlocked: false, OutOfMovesPremiumProductId: { Length: > 0 } pass }
            && GetOfferByProductIdAndType(pass, OfferType.BattlePass) is { } premium)
        {
            return premium;
        }

        // Its button ends an offer, and nobody who goes from level to level sees that.
        CheckForTimeoutsV2();
        var running = GetCacheOffer();
        return running?.Find(static offer => offer.overrideOnContinueScreen)
            ?? running?.Find(static offer => offer is { offerType: not OfferType.StepUpOffer, offerLocation: OfferLocation.Home });
    }

    /// <summary>Counted over all running offers; one that belongs elsewhere leaves its place on the island empty.</summary>
    public OfferData? GetActiveOfferForHomeScreen(int index)
    {
        var running = GetCacheOffer() ?? [];
        running.RemoveAll(offer => offer.uniqueOfferId!.Contains("bingo", StringComparison.Ordinal) && !IsOfferBeingDeployedByLumet(offer.uniqueOfferId));
        return running.ElementAtOrDefault(index) is { offerLocation: OfferLocation.Home } offer ? offer : null;
    }

    public OfferData? GetActiveBattlePassBoostOffer(int index) => FindRunning(OfferLocation.BattlePass, index);

    public OfferData? GetActiveTreasureHuntDicePackOffer(int index) => FindRunning(OfferLocation.TreasureHunt, index);

    private OfferData? FindRunning(OfferLocation place, int index) => GetCacheOffer()?.Where(offer => offer.offerLocation == place).ElementAtOrDefault(index);

    private IEnumerable<OfferData> FindTriggered() => Stored.Triggered.Select(GetOfferData).OfType<OfferData>()
        .OrderByDescending(static offer => offer.priority).ThenBy(static offer => offer.uniqueOfferId, StringComparer.Ordinal);
}
