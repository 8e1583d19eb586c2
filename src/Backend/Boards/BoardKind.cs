using Plumora.Backend.Players;
using Plumora.Backend.Rivals;
using Plumora.Backend.Web;
using Plumora.Game.Player;

namespace Plumora.Backend.Boards;

/// <summary>
/// A competition among players of the same league: how many there are, what their levels are worth, and what the best get. A new kind is
/// found by itself, and its boards are shown and filled like all others.
/// </summary>
public abstract class BoardKind
{
    /// <summary>Stands in what is stored, so it stays for good.</summary>
    public abstract string Name { get; }

    /// <summary>
    /// How long it takes until every seat is taken; a third of them are from the beginning. Without it the board is full when it begins.
    /// </summary>
    public virtual TimeSpan Filling => TimeSpan.Zero;

    public abstract int GetSize(ServerSettings settings, int league);

    /// <summary>What somebody has who has played these levels, in their order. More levels never bring less.</summary>
    /// <param name="chance">Theirs alone, and the same at every look: for whatever a win brings more or less of.</param>
    public abstract int Count(IEnumerable<PlayedLevel> levels, Draws chance);

    public virtual Habits GetHabits(int league, ref Draws draws) => Habits.InLeague(league, ref draws);

    /// <summary>Each from its place on, until the next one begins.</summary>
    public virtual ServerConfig.LeaderboardTierConfig[] GetPrizes(ServerSettings settings, int league) => [];

    /// <summary>The last place that goes up and the first that goes down; -1 for none.</summary>
    public virtual (int Up, int Down) GetZones(ServerSettings settings, int league) => (-1, -1);

    /// <summary>The player could be on this board and has no point yet. Their screen may ask before the server has heard of the first.</summary>
    public virtual bool IsOpen(Visit visit, string id) => false;
}
