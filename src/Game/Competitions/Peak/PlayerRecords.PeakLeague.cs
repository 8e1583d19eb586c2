using srv;

namespace Plumora.Game.Player;

public sealed partial class PlayerRecords
{
    public PeakInfoResponse? PeakLeague { get; set; }
}
