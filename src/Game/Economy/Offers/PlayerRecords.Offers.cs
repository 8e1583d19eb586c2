using srv;

namespace Plumora.Game.Player;

public sealed partial class PlayerRecords
{
    /// <summary>How far the player has come in each chain of offers.</summary>
    public List<StepUpOfferProgress> StepUpOffers { get; set; } = [];

    /// <summary>
    /// What the server gave for a product, or for a chest under the name of its key, until somebody has shown it. It says so once, in whichever
    /// answer comes first.
    /// </summary>
    public Dictionary<string, GachaGiftItem[]> Deliveries { get; } = [];

    /// <summary>The season, by its beginning, whose pass was paid for while the server couldn't say so. Nobody pays for it again meanwhile.</summary>
    public long? AwaitedPass { get; set; }
}
