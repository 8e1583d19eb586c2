using Plumora.Backend.Calendar;
using Plumora.Backend.Web;
using Plumora.Game;
using Plumora.Game.App;
using Plumora.Game.Island;
using Plumora.Game.LiveEvents;
using Plumora.Game.Player;
using Plumora.Game.Services;

namespace Plumora.Backend.Events;

/// <summary>A hunt on a bad line, with a game that is killed at any moment of a roll or an opening.</summary>
public sealed class HuntStormTests : IDisposable
{
    private const int Turns = 30, MostFrames = 260;
    private const double Frame = 0.04;

    private readonly GameStage m_device = new();
    private readonly GameServer m_server;
    private StormyWay m_way = new(0);
    private Random m_chance = new(0);
    private int m_laps;

    public HuntStormTests()
    {
        m_device.Clock.Now = new DateTime(2026, 12, 21, 10, 0, 0, DateTimeKind.Utc);
        m_server = ServerStage.Start(new ServerSettings { Clock = m_device.Clock, Chance = new Random(1), Calendar = new EventCalendar { windows = [new EventCalendar.Window { @event = "TreasureHunt", until = 4 }] } });
    }

    public void Dispose()
    {
        m_device.Dispose();
        ServerStage.Stop(m_server);
    }

    [Theory, InlineData(1), InlineData(2)]
    public void Each_die_is_rolled_once_and_brings_once_what_was_seen(int seed)
    {
        (m_way, m_chance) = (new StormyWay(seed), new Random(seed));
        Open();
        m_device.ExchangeAll();
        m_device.Progress.SetLastLevelIndex(Math.Max(m_device.Progress.LastLevelIndex, GameConfig.MiniEventEnabledAtLevel));
        bool isOpening = false;
        for (int turn = 0; turn < Turns; turn++)
        {
            Win();
            Roll();
            var after = See();
            if (turn % 5 == 4)
            {
                Unbox();
                isOpening = true;
            }

            if (turn % 3 == 0)
            {
                // The server believes what an honest game tells of its gifts. What was in a chest may come only now.
                var owned = Belongings();
                m_device.ExchangeAll();
                Assert.True(isOpening || owned.SequenceEqual(Belongings()), string.Join('\n', owned.Except(Belongings())));
                isOpening = false;
            }

            Assert.Equal(after, See());
        }

        var seen = See();
        m_way.Settle();
        m_device.ExchangeAll();
        Assert.Equal(seen, See());
        // A road that got lost comes before the next roll.
        Roll();
        m_device.ExchangeAll();
        Assert.Equal(seen.Dice - 1, See().Dice);
        Assert.InRange(m_laps, 2, Turns);
        Assert.InRange(Hunt.LapFinished, m_laps, m_laps + 1);
        Assert.Equal(ServerStage.Owned(m_server, UserPrefs.CurrentUserId), m_device.Owned());

        m_device.Clock.Now = m_device.Clock.Now.AddDays(5);
        Open();
        m_device.ExchangeAll();
        var bundle = Assert.Single(Inventory.Instance!.GetUnclaimedBundlesOfType(BundleSource.TreasureHunt));
        Assert.Equal(seen.Dice - 1, bundle.sourceData["unusedDice"].GetInt32());
        m_device.Popups.StartRoutine(m_device.Popups.PopupScheduler.TreasureHuntEnd());
        var end = m_device.Get<PopupTreasureHuntEnded>();
        Live(() => end.IsOpened);
        end.OnButtonClaim();
        Live(() => !end.IsAlive || end.IsClosed);
        m_device.ExchangeAll();
        Assert.False(Inventory.Instance!.HasUnclaimedBundlesOfType(BundleSource.TreasureHunt));
        Assert.Equal(ServerStage.Owned(m_server, UserPrefs.CurrentUserId), m_device.Owned());
        Live(() => m_device.Popups is { IsGlobalInputBlocked: false, StatusBar.CounterUpdateSuspended: false } && m_device.World.Time.TimeScale == 1);
    }

    private static TreasureHuntLogic Hunt => MiniEventManager.Instance!.TreasureHuntLogic!;

    private static (int Dice, int Points, int Step) See() => (Hunt.Dice, Hunt.Point, Hunt.RoadProgress);

    /// <summary>Without the level at which a gift came: the server may hear of it only after the next win.</summary>
    private static List<string> Belongings() =>
    [
        .. PlayerState.Current.Items.Where(static item => item is not LivesInventoryItem)
            .Select(static item => $"{item.itemType} {item.stringId} {item.instanceId} {item.count}").Order(StringComparer.Ordinal),
    ];

    private void Open() => m_device.StartAt(m_server, m_way);

    private void Win()
    {
        GameManager.Instance!.SetStreakForLevel(debug: false);
        GameManager.Instance.HandleLevelCompleted(0, 0, 0, 0, 0, skipPlayerStatusUpdate: true);
        Step();
    }

    /// <summary>It counts whole or not at all.</summary>
    private void Roll()
    {
        var (dice, points, step) = See();
        Throw();
        var after = See();
        Assert.True(after == (dice, points, step) || (after.Dice == dice - 1 && after.Points > points && after.Step != step), $"{(dice, points, step)} became {after}");
        m_laps += after.Step < step ? 1 : 0;
    }

    private void Throw()
    {
        var island = m_device.Get<PopupTreasureHunt>();
        island.Open();
        Live(() => island.IsOpened);
        island.OnClickGo();
        // In a storm, some are never seen to their end.
        int frames = !m_way.IsCalm && m_chance.Next(3) == 0 ? m_chance.Next(MostFrames) : MostFrames;
        for (int i = 0; i < frames; i++)
            Step();
        if (frames < MostFrames)
        {
            Open();
            Step();
            return;
        }

        m_device.Popups.CloseAllPopups();
        Live(() => m_device.Popups is { IsAnyPopupOpen: false, IsAnyPopupOpening: false } && island is not { IsAlive: true, IsClosed: false });
    }

    private void Unbox()
    {
        if (Hunt.ChestEmpty)
            return;
        m_device.Clock.Now = m_device.Clock.Now.AddHours(5);
        var chest = m_device.Get<PopupTreasureHuntChest>();
        chest.Open();
        Live(() => chest.IsOpened);
        chest.OnClickClaim();
        for (int i = m_chance.Next(MostFrames); i > 0; i--)
            Step();
        Open();
        Step();
    }

    private void Step()
    {
        m_device.World.Step(Frame);
        // On such a line the game's own look at the network often says that there is none.
        Hatch.Instance!.InternetReachability = Hatch.Reachability.ReachableViaLocalAreaNetwork;
        Thread.Sleep(1);
    }

    private void Live(Func<bool> until)
    {
        for (int i = 0; i < 20_000 && !until(); i++)
            Step();
        Assert.True(until(), string.Join('\n', m_device.Errors.TakeLast(9)));
    }
}
