using srv;

namespace Plumora.Game.Player;

public sealed partial class PlayerRecords
{
    /// <summary>How far the player has come in each chain of offers.</summary>
    public List<StepUpOfferProgress> StepUpOffers { get; set; } = [];
}
