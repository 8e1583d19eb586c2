using Plumora.Backend.Players;
using Plumora.Backend.Storage;
using Plumora.Game.Player;
using srv;

namespace Plumora.Backend.Boards;

/// <summary>Shows players the boards on which they stand or stood, by whichever of the three ways their screen asks.</summary>
internal sealed class BoardsHost : FeatureHost
{
    public override void AddCalls(CallBook calls)
    {
        calls.Add("/league/{id}", static (visit, call) => TellLeague(visit, call.Text("id")));
        calls.Add("/event/leaderboard/{id}", static (visit, call) =>
        {
            var told = TellLeague(visit, call.Text("id"));
            return new LeaderboardResponse { id = told.id, limit = told.limit, players = told.players, myIndex = told.myIndex, prizeTiers = told.prizeTiers };
        });
        calls.Add("/superstreak/leaderboard/{id}", static (visit, call) =>
        {
            var told = TellLeague(visit, call.Text("id"));
            return new SSLeaderboardResponse
            {
                id = told.id, limit = told.limit, players = told.players, myIndex = told.myIndex, configName = told.configName, prizeTiers = told.prizeTiers,
            };
        });
    }

    /// <summary>Their seat is free again; whoever the program makes up for it stands there as if they had always done so.</summary>
    public override void Forget(Transaction transaction, string playerId)
    {
        foreach (string key in transaction.List(
            "SELECT key FROM records WHERE class = $1 AND instr(value, $2) > 0", static row => row.GetString(0), nameof(Board), playerId))
        {
            try
            {
                var board = transaction.Find<Board>(key)!;
                if (board.players.RemoveAll(seat => seat.playerId == playerId) > 0)
                    transaction.Keep(key, board);
            }
            catch (UnreadableRecordException lost)
            {
                lost.Drop(transaction);
            }
        }
    }

    /// <summary>Games left open ask by themselves. Only with a status has the server heard all that was won before the end: with it the board is final.</summary>
    private static LeagueResponse TellLeague(Visit visit, string id)
    {
        if (visit.FindBoard(id) is not { } board)
            return BoardVisits.FindOpenKind(visit, id) is { } open ? TellEmpty(visit, id, open) : throw new RefusedCallException("The player was never on this board");
        var kind = BoardVisits.KindOf(board);
        var rows = visit.Look(board);
        var (up, down) = kind.GetZones(visit.Settings, board.league);
        return new LeagueResponse
        {
            id = id,
            limit = kind.GetSize(visit.Settings, board.league),
            players = [.. rows.Select(static row => row.Tell())],
            myIndex = Array.FindIndex(rows, row => row.PlayerId == visit.PlayerId),
            configName = kind.Name,
            prizeTiers = [.. kind.GetPrizes(visit.Settings, board.league).Select(Tell)],
            promotedLowestRank = up,
            demotedHighestRank = down,
        };
    }

    /// <summary>The player alone, without a point: the game asks again until it has one.</summary>
    private static LeagueResponse TellEmpty(Visit visit, string id, BoardKind kind) => new()
    {
        id = id, limit = kind.GetSize(visit.Settings, 0), players = [new LeaderboardEntry { nameRandomSeed = visit.Persona.NameSeed, imageRandomSeed = visit.Persona.ImageSeed, rank = 1 }],
        configName = kind.Name, promotedLowestRank = -1, demotedHighestRank = -1,
    };

    /// <summary>As games know them.</summary>
    internal static LeaderboardPrizeEntry Tell(ServerConfig.LeaderboardTierConfig tier) => new()
    {
        rank = tier.rank,
        prizes = [.. (tier.prizes ?? []).Select(static prize => new LeaderboardPrize { type = prize.type, stringId = prize.stringId ?? "", count = prize.count })],
    };
}
