using Plumora.Backend.Web;
using Plumora.Game.Player;
using srv;

namespace Plumora.Backend.Leagues;

/// <summary>Every super streak has a board on which the longest row of won levels counts.</summary>
public sealed class SuperStreakLeagueTests() : OwnServer(static clock => new ServerSettings { Clock = clock, HasCheats = true })
{
    [Fact]
    public void The_highest_streak_stands_on_the_board_and_its_place_is_paid()
    {
        var begun = Find(m_game.Merge(m_game.Ask<PlayerStatusResponse>("/dev/event?name=SuperStreak&mode=on&minutes=600", m_game.Payload())))!;
        m_clock.Now = m_clock.Now.AddSeconds(1);
        Assert.Equal((true, false), (begun.isSocial, begun.leaderboardInfo!.isLeaderboardReady));
        Assert.Equal(0, Look(begun).players.Single().score);

        m_game.Tell(Win(), Streak(1), Win(), Streak(2));
        var lost = Find(m_game.Tell(Streak(0)))!;
        Assert.True(lost.leaderboardInfo!.isLeaderboardReady);
        var board = Look(lost);
        Assert.Equal(2, board.players[board.myIndex].score);

        m_clock.Now = m_clock.Now.AddHours(11);
        m_game.SignInAgain();
        var ended = m_game.Tell();
        var end = Look(lost);
        var bundle = Assert.Single(ended.itemBundles, static bundle => bundle.source == BundleSource.SuperStreakLeaderboard);
        Assert.Equal(end.players[end.myIndex].rank, bundle.sourceData["rank"].GetInt32());
        Assert.NotEmpty(bundle.items);
        Assert.Single(m_game.Tell().itemBundles, static bundle => bundle.source == BundleSource.SuperStreakLeaderboard);
    }

    /// <summary>They played without a connection. The game that brings them back to an empty server last heard of the streak while it ran.</summary>
    [Fact]
    public void Who_is_heard_of_only_after_the_end_has_a_place_on_the_board_and_is_paid_for_it_once()
    {
        var known = m_game.Merge(m_game.Ask<PlayerStatusResponse>("/dev/event?name=SuperStreak&mode=on&minutes=600", m_game.Payload()));
        var info = Find(known)!;
        m_clock.Now = m_clock.Now.AddHours(11);
        m_game.SignInAgain();
        var bundle = Assert.Single(m_game.Tell(Win(), Streak(1)).itemBundles, IsPrize);
        var board = Look(info);
        Assert.Equal((board.limit, 1), (board.players.Length, board.players[board.myIndex].score));
        Assert.Equal(board.players[board.myIndex].rank, bundle.sourceData["rank"].GetInt32());
        Assert.InRange(board.players[board.myIndex].rank, 2, board.limit);

        info.maxProgress = 1;
        m_server.Database.Change(static transaction => transaction.Run("DELETE FROM players") + transaction.Run("DELETE FROM records"));
        m_game.Merge(m_game.Ask<PlayerStatusResponse>(
            RequestBringBack.Path, new RequestBringBack.RequestData { userId = m_game.Id, statusNumber = m_game.StatusNumber, known = known }));
        Assert.DoesNotContain(m_game.Tell().itemBundles, IsPrize);

        static bool IsPrize(ItemBundle held) => held.source == BundleSource.SuperStreakLeaderboard;
    }

    private SSLeaderboardResponse Look(MiniEventInfo info) => m_game.Ask<SSLeaderboardResponse>("/superstreak/leaderboard/" + info.leaderboardInfo!.id).Answer!;

    private static MiniEventInfo? Find(PlayerStatusResponse status) => status.events.Find(static info => info.type == QuestConfig.MiniEventType.SuperStreak);

    private static Inventory.OperationLevel Win() => new(true, 20, 100, 0, null, null, 0, 0);

    private static Inventory.OperationUpdateSuperStreakProgress Streak(int streak) => new(streak);
}
