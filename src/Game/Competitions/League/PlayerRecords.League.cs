using srv;

namespace Plumora.Game.Player;

public sealed partial class PlayerRecords
{
    /// <summary>This week's, as the server has told it last.</summary>
    public LeagueInfo? League { get; set; }
}
