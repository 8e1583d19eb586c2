using Plumora.Backend.Calendar;
using Plumora.Backend.Players;
using Plumora.Backend.Web;
using Plumora.Game.Framework;
using Plumora.Game.Player;
using srv;

namespace Plumora.Backend.Events;

/// <summary>The bank fills win by win, and what was paid for empties it.</summary>
public sealed class PiggyBankTests() : OwnServer(static clock => new ServerSettings
{
    Clock = clock,
    Calendar = new EventCalendar { windows = [new EventCalendar.Window { @event = "PiggyBank", until = 3 }] },
    Hosts = [.. Features.MakeAll<FeatureHost>(), new TillHost()],
})
{
    [Fact]
    public void Wins_reach_the_marks_and_broken_banks_bring_the_golden_egg()
    {
        Assert.Equal((0, 5, 15, 4), (Tell().PB_piggyBankProgress, Tell().PB_thresholdLv1WinRequire, Tell().PB_thresholdLv2WinRequire, Tell().PB_goldenEggPBRequire));
        Assert.Equal((4, 0), (Feed(4).PB_piggyBankProgress, Tell().PB_piggyBankThresholdLv1ReachCount));
        Assert.Equal((6, 1, 0), (Feed(5, 6).PB_piggyBankProgress, Tell().PB_piggyBankThresholdLv1ReachCount, Tell().PB_piggyBankThresholdLv2ReachCount));
        Assert.Equal((1, 1), (Feed(20).PB_piggyBankThresholdLv1ReachCount, Tell().PB_piggyBankThresholdLv2ReachCount));

        for (int broken = 1; broken <= 4; broken++)
            Assert.Equal((0, broken), (Pay("piggy_bank_" + ((broken % 2) + 1)).PB_piggyBankProgress, Tell().PB_goldenEggProgress));
        Assert.Equal(1, Tell().PB_piggyBankGoldenEggReachCount);
        Assert.Equal(2, Feed(5).PB_piggyBankThresholdLv1ReachCount);
        Assert.Equal((5, 0), (Pay("golden_egg").PB_piggyBankProgress, Tell().PB_goldenEggProgress));
        Assert.Equal(0, Pay("gems_pouch").PB_goldenEggProgress);
    }

    [Fact]
    public void A_device_that_has_not_heard_of_the_latest_wins_takes_none_out()
    {
        Tell();
        Assert.Equal(7, Feed(6, 2).PB_piggyBankProgress);
    }

    private MiniEventInfo Feed(params int[] counts) => Tell([.. counts.Select(static count => new Inventory.OperationUpdatePiggyBankProgress(count))]);

    private MiniEventInfo Pay(string product)
    {
        TillHost.Pay(m_game, product);
        return Tell();
    }

    private MiniEventInfo Tell(params Inventory.OperationBase[] operations) => Assert.Single(m_game.Tell(operations).events);
}
