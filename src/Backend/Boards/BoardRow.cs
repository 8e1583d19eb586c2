using srv;

namespace Plumora.Backend.Boards;

/// <summary>Somebody on a board at one moment.</summary>
/// <param name="Seat">Theirs as long as the board is there; from 0.</param>
/// <param name="PlayerId">Empty for those whom the program makes up.</param>
/// <param name="Rank">From 1. Whoever has as much as another shares the better place.</param>
public sealed record BoardRow(int Seat, string PlayerId, int NameSeed, int ImageSeed, bool HasPass, int Score, int Rank = 0)
{
    public LeaderboardEntry Tell() => new() { nameRandomSeed = NameSeed, imageRandomSeed = ImageSeed, hasPremiumBattlePass = HasPass, score = Score, rank = Rank };
}
