using System.Net;
using Plumora.Backend.Calendar;
using Plumora.Backend.Web;
using Plumora.Game;
using Plumora.Game.Player;
using srv;
using EventType = Plumora.Game.Player.QuestConfig.MiniEventType;

namespace Plumora.Backend.Boards;

/// <summary>Nobody can read the boards any more that many players are on.</summary>
public sealed class LostBoardTests : IDisposable
{
    private const string Week = "2026-12-21";

    private readonly SetClock m_clock = new() { Now = new DateTime(2026, 12, 21, 8, 0, 1, DateTimeKind.Utc) };
    private readonly GameServer m_server;
    private readonly Caller[] m_games;

    public LostBoardTests()
    {
        m_server = ServerStage.Start(new ServerSettings
        {
            Clock = m_clock,
            Calendar = new EventCalendar
            {
                firstMonday = new DateOnly(2026, 12, 14), roundDays = 7,
                windows = [.. ((EventType[])[EventType.MicroMission, EventType.ColorParty, EventType.SuperStreak]).Select(static type => new EventCalendar.Window { @event = type.ToString(), until = 7 })],
            },
        });
        m_games = [new Caller(m_server), new Caller(m_server)];
        m_games[0].TakeName(1);
        m_games[1].TakeName(2);
    }

    public void Dispose()
    {
        Array.ForEach(m_games, static game => game.Dispose());
        ServerStage.Stop(m_server);
    }

    [Theory, InlineData("'['"), InlineData("'null'"), InlineData("CAST(X'5BFF' AS TEXT)"), InlineData("json_set(value, '$.kind', 'none')")]
    public void Everybody_who_was_on_them_plays_on(string damage)
    {
        foreach (var game in m_games)
        {
            Join(game);
            Play(game);
        }

        Assert.True(m_server.Database.Change(transaction => transaction.Run($"UPDATE records SET value = {damage} WHERE key LIKE '/%'")) > 5);
        foreach (var game in m_games)
        {
            var status = game.Tell();
            Assert.Equal((true, true, Week), (status.leagueInfo!.isLeaderboardReady, status.peakInfo!.isLeaderboardReady, status.unclaimedCampaignIds.Single()));
            status = Play(game);
            Assert.Equal((10, 100), (Ask<GrandPrixInfo>(game, "/event/micromission/grandprix/getstatus?eventId=" + Find(status, EventType.MicroMission).SME_grandPrixID).grandPrixPoints, LookAtParty(game, status)));
            var league = Ask<LeagueResponse>(game, "/league/" + Week);
            Assert.True(league.players[league.myIndex].score > 100);
            var peak = Ask<LeagueResponse>(game, "/league/" + status.peakInfo!.id);
            Assert.Equal(2, peak.players[peak.myIndex].score);
        }

        // Two of them still meet.
        Assert.Equal(2, m_server.Database.Read(transaction => transaction.List("SELECT value FROM records WHERE class = 'Board' AND key LIKE '/board/league/%'", static row => row.GetString(0)))
            .Max(static board => board.Split("playerId").Length - 1));
        m_clock.Now += TimeSpan.FromDays(7);
        foreach (var game in m_games)
        {
            game.SignInAgain();
            game.Tell();
            Assert.Empty(game.Merge(game.Ask<ClaimLeagueResponse>($"/league/{Week}/claim", game.Payload())).unclaimedCampaignIds);
        }
    }

    /// <summary>A server begins with forgetting those whose time has come.</summary>
    [Fact]
    public void Whoever_was_on_them_can_be_forgotten()
    {
        Play(m_games[0]);
        string id = m_games[0].Id;
        m_server.Database.Change(transaction => transaction.Run("UPDATE records SET value = '[' || value WHERE key LIKE '/%'"));
        m_server.Database.Change(transaction => m_server.Accounts.ScheduleErasure(transaction, id, TimeSpan.Zero));
        Assert.Equal(0, m_server.Database.Read(transaction => transaction.Get<long>("SELECT COUNT(*) FROM records WHERE instr(value, $1) > 0", id)));
    }

    private void Join(Caller game)
    {
        foreach (string path in (string[])["/event/micromission/grandprix/join", "/event/colorparty/join"])
            game.Merge(game.Ask<PlayerStatusResponse>(path, game.Payload()));
        m_clock.Now += TimeSpan.FromSeconds(3);
    }

    /// <summary>A won level that counts everywhere.</summary>
    private static PlayerStatusResponse Play(Caller game) => game.Tell(
        new Inventory.OperationLevel { action = "level", isComplete = true, campaignTokenCount = 100, eventScores = [new EventScore { eventId = game.Tell().peakInfo!.id, score = 1 }] },
        new Inventory.OperationUpdateSuperStreakProgress(1), new Inventory.OperationUpdateGrandPrixPoint(5), new Inventory.OperationUpdateColorPartyProgress(50));

    private static MiniEventInfo Find(PlayerStatusResponse status, EventType type) => status.events.Find(info => info.type == type)!;

    private static int LookAtParty(Caller game, PlayerStatusResponse status)
    {
        var party = Ask<ColorPartyInfo>(game, "/event/colorparty/getstatus?competitionID=" + Find(status, EventType.ColorParty).CP_competitionID);
        return party.players[party.myIndex].score;
    }

    private static T Ask<T>(Caller game, string path) where T : ResponseBase
    {
        var (status, answer) = game.Ask<T>(path);
        Assert.Equal(HttpStatusCode.OK, status);
        return answer!;
    }
}
