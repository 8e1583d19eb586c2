using Plumora.Backend.Web;
using Plumora.Game;
using Plumora.Game.App;
using Plumora.Game.LiveEvents;
using Plumora.Game.Player;
using srv;

namespace Plumora.Backend.Events;

/// <summary>A whole raid on a bad line, with days offline and a game that is killed at any moment, most of all between a win and its booking.</summary>
public sealed class RaidStormTests : IDisposable
{
    private const int Days = 6, LevelsOfDay = 13, TokensOfLevel = 10, Levels = 48, LevelsOfRound = 8, MostFrames = 20;

    private readonly GameStage m_device = new();
    private readonly GameServer m_server;
    private StormyWay m_way = new(0);
    private Random m_chance = new(0);
    private int m_wins;

    public RaidStormTests()
    {
        // A Monday on which the calendar begins one.
        m_device.Clock.Now = new DateTime(2027, 1, 4, 10, 0, 0, DateTimeKind.Utc);
        m_server = ServerStage.Start(new ServerSettings { Clock = m_device.Clock, Chance = new Random(1) });
    }

    private static MiniEventInfo Raid => MiniEventManager.Instance!.RaidLogic!.Info;

    public void Dispose()
    {
        m_device.Dispose();
        ServerStage.Stop(m_server);
    }

    [Theory, InlineData(1), InlineData(2)]
    public void Each_win_counts_once_and_each_thing_is_paid_for_once(int seed)
    {
        (m_way, m_chance) = (new StormyWay(seed), new Random(seed));
        Open();
        m_device.Progress.SetLastLevelIndex(45);
        m_device.ExchangeAll();
        for (int day = 0; day < Days; day++)
        {
            bool isOffline = day % 3 == 2;
            for (int level = 0; level < LevelsOfDay; level++)
            {
                Play();
                if (!isOffline && level % 4 == 3)
                    Buy();
            }

            m_device.Clock.Now = m_device.Clock.Now.AddHours(20);
            m_device.ExchangeAll();
        }

        m_way.Settle();
        m_device.ExchangeAll();
        int spent = Raid.raidShopItems.Sum(static item => item.purchased * item.price);
        Assert.InRange(spent, 1, m_wins * TokensOfLevel);
        Assert.Equal(
            (Levels, (m_wins - Levels) % LevelsOfRound, (m_wins - Levels) / LevelsOfRound, m_wins * TokensOfLevel - spent),
            (Raid.raidLevelIndex, Raid.raidRepeatLevelIndex, Raid.raidRepeatCycleCount, Raid.raidTokenInventory));
        Assert.All(Raid.raidShopItems, static item => Assert.InRange(item.purchased, 0, item.stock));
        Assert.Equal(ServerStage.Owned(m_server, UserPrefs.CurrentUserId), m_device.Owned());
    }

    private void Open() => m_device.StartAt(m_server, m_way);

    private void Play()
    {
        var game = GameManager.Instance!;
        game.PrepareRaidLevelToStart(isSafetyNetEnabled: false);
        Assert.Equal(GamePlayMode.Raid, game.CurrentGamePlayMode);
        game.SetStreakForLevel(debug: false);
        if (m_chance.Next(5) == 0)
        {
            game.HandleLevelFailed();
            LiveOn();
            return;
        }

        game.NoteWin(new WonLevel { tokens = { [RaidTokens.Name] = TokensOfLevel } });
        m_wins++;
        LiveOn();
        GameManager.Instance!.BookNotedWin();
        LiveOn();
    }

    /// <summary>As in the shop, the player waits for the answer, whatever it is, unless the game is killed before it comes.</summary>
    private void Buy()
    {
        int index = Array.FindIndex(Raid.raidShopItems, static item => item.purchased < item.stock && item.price <= Raid.raidTokenInventory);
        if (index < 0)
            return;
        bool isAnswered = false;
        m_device.Client.BuyRaidShopItem((_, _) => isAnswered = true, index, 1);
        if (LiveOn())
            m_device.WaitFor(() => isAnswered);
    }

    /// <summary>The first frame brings all to the disk. Now and then the last one is the last of this run. Answers whether it goes on.</summary>
    private bool LiveOn()
    {
        if (!m_device.IsKilledSoon(m_chance, MostFrames, 6))
            return true;
        Open();
        return false;
    }
}
