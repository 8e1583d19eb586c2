using Plumora.Backend.Web;
using Plumora.Game;
using Plumora.Game.Competitions;
using Plumora.Game.Economy;
using Plumora.Game.Player;
using srv;
using ItemTypes = Plumora.Game.Player.Inventory.ItemTypes;

namespace Plumora.Backend.Leagues;

/// <summary>Three weeks in both leagues on a bad line, with a game that is killed at any moment, most of all while it fetches what is owed.</summary>
public sealed class LeagueStormTests : IDisposable
{
    private const int Days = 21, CoinsOfLevel = 100, MostFrames = 30;

    private readonly GameStage m_device = new();
    private readonly GameServer m_server;

    /// <summary>What the final boards promised for the place on which they showed the player.</summary>
    private readonly Dictionary<string, (int Rank, LeaderboardPrize[] Prizes)> m_shown = [];

    private StormyWay m_way = new(0);
    private Random m_chance = new(0);
    private int m_wins;

    public LeagueStormTests()
    {
        m_device.Clock.Now = new DateTime(2026, 12, 21, 10, 0, 0, DateTimeKind.Utc);
        m_server = ServerStage.Start(new ServerSettings { Clock = m_device.Clock, Chance = new Random(1) });
    }

    public void Dispose()
    {
        m_device.Dispose();
        ServerStage.Stop(m_server);
    }

    [Theory, InlineData(1), InlineData(2), InlineData(3)]
    public void Each_league_pays_the_place_that_its_board_showed_and_pays_it_once(int seed)
    {
        (m_way, m_chance) = (new StormyWay(seed), new Random(seed));
        Open();
        m_device.ExchangeAll();
        (int coins, int gems) = (m_device.Count(ItemTypes.BirdCoin), m_device.Count(ItemTypes.HardCoin));
        for (int day = 0; day < Days; day++)
        {
            for (int level = m_chance.Next(2, 9); level > 0; level--)
                Win();
            m_device.Clock.Now = m_device.Clock.Now.AddDays(1);
            FetchWhatIsOwed();
        }

        m_device.Clock.Now = m_device.Clock.Now.AddDays(8);
        FetchWhatIsOwed();
        m_way.Settle();
        foreach (string id in m_shown.Keys.Where(static id => !IsPeak(id)))
            Assert.Equal(m_shown[id].Rank, m_device.AskOnAndOn<ClaimLeagueResponse>(handler => m_device.Client.ClaimLeague(id, handler)).rank);
        m_device.ExchangeAll();

        Assert.InRange(m_shown.Keys.Count(static id => !IsPeak(id)), 3, 4);
        Assert.InRange(m_shown.Keys.Count(IsPeak), 3, 4);
        Assert.Equal(
            (coins + CoinsOfLevel * m_wins + Sum(ItemTypes.BirdCoin), gems + Sum(ItemTypes.HardCoin)),
            (m_device.Count(ItemTypes.BirdCoin), m_device.Count(ItemTypes.HardCoin)));
        Assert.Equal(ServerStage.Owned(m_server, UserPrefs.CurrentUserId), m_device.Owned());
    }

    private static bool IsPeak(string id) => id.StartsWith("peak", StringComparison.Ordinal);

    private int Sum(ItemTypes type) => m_shown.Values.SelectMany(static shown => shown.Prizes).Where(prize => prize.type == type).Sum(static prize => prize.count);

    private void Open() => m_device.StartAt(m_server, m_way);

    private void Win()
    {
        Inventory.Instance!.ApplyOperation(new Inventory.OperationLevel(true, 40, CoinsOfLevel, 170, null, null, 0, peakTokens: 1));
        Inventory.Instance.Save();
        m_wins++;
        m_device.Client.PlayerStatus(false, "test");
        LiveOn();
    }

    /// <summary>Some frames pass, and the first of them brings all to the disk. Now and then they are the last ones of this run.</summary>
    private void LiveOn()
    {
        if (m_device.IsKilledSoon(m_chance, MostFrames, 3))
            Open();
    }

    private void FetchWhatIsOwed()
    {
        m_device.ExchangeAll();
        while (true)
        {
            if (Inventory.Instance!.GetFirstUnclaimedBundleOfType(BundleSource.RankReward) is { } bundle)
            {
                Look(bundle.id);
                Assert.Equal(m_shown[bundle.id].Rank, bundle.sourceData["rank"].GetInt32());
                BundleClaims.Claim(bundle, "test");
            }
            else if (GameProgress.Instance!.GetUnclaimedCampaignIds().FirstOrDefault(static id => id != LeagueCycleManager.Instance!.CurrentLeagueInfo!.id) is { } league)
            {
                Look(league);
                m_device.Client.ClaimLeague(league, (_, answer) => Assert.Equal(m_shown[league].Rank, answer?.rank ?? m_shown[league].Rank));
            }
            else
            {
                return;
            }

            LiveOn();
            m_device.ExchangeAll();
        }
    }

    private void Look(string id)
    {
        var board = m_device.AskOnAndOn<LeagueResponse>(handler => m_device.Client.GetLeague(id, handler));
        int rank = board.players[board.myIndex].rank;
        int tier = LeaguePrizeEntry.FindTier(rank, board.prizeTiers, static entry => entry.rank);
        if (!m_shown.TryAdd(id, (rank, tier < 0 ? [] : board.prizeTiers[tier].prizes)))
            Assert.Equal(m_shown[id].Rank, rank);
    }

}
