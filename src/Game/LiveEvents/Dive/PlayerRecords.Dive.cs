using srv;

namespace Plumora.Game.Player;

public sealed partial class PlayerRecords
{
    /// <summary>The hatchling dive as the server's last answer gave it, with what the player has done since.</summary>
    public HatchlingDiveData? Dive { get; set; }
}
