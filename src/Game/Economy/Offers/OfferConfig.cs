namespace Plumora.Game.Economy;

/// <summary>The special offers.</summary>
public sealed partial class OfferConfig
{
    /// <summary>How an offer is sold and shown.</summary>
    public enum OfferType
    {
        NormalOffer = 0,
        FreeOffer = 1,
        StepUpOffer = 2,
        GemOffer = 3,
        BattlePass = 4,
        RaidDaily = 5,
        RaidWeekly = 6,
        RaidUnlimited = 7,
        PiggyBank = 8,
        GoldenEgg = 9,
    }

    public sealed partial class OfferData
    {
        public OfferType offerType;
    }
}
