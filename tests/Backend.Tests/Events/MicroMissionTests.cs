using System.Net;
using Plumora.Backend.Calendar;
using Plumora.Backend.Web;
using Plumora.Board;
using Plumora.Game.Player;
using srv;

namespace Plumora.Backend.Events;

/// <summary>One small mission after the other.</summary>
public sealed class MicroMissionTests() : OwnServer(static clock => new ServerSettings { Clock = clock, Calendar = new EventCalendar { windows = [new EventCalendar.Window { @event = "MicroMission", until = 7 }] } })
{
    [Fact]
    public void A_finished_mission_is_paid_once_and_brings_the_next()
    {
        var first = Tell().currentMission!;
        Assert.Equal((0, 0, TileObject.Type.Hero1), (first.index, first.progress, first.target));
        Assert.Equal(HttpStatusCode.BadRequest, m_game.Ask<MicroMissionClaimResponse>("/event/micromission/claim", m_game.Payload()).Status);
        Assert.Equal(first.value - 1, Count(0, first.value - 1).currentMission!.progress);
        Assert.Equal(first.value - 1, Count(1, 50).currentMission!.progress);

        Count(0, 9);
        Wait(days: 2);
        Assert.Equal((0, Tell().endTime), (Tell().currentMission!.index, Tell().currentMission!.endTime));
        var claimed = m_game.Merge(m_game.Ask<MicroMissionClaimResponse>("/event/micromission/claim", m_game.Payload()));
        Assert.Equal((first.rewards.Length, 1, 0), (claimed.giftItems.Length, claimed.events[0].currentMission!.index, claimed.events[0].currentMission!.progress));
    }

    [Fact]
    public void One_that_was_not_finished_in_its_time_gives_way_and_a_boost_counts_more()
    {
        Tell();
        Wait(days: 1);
        Assert.Equal(1, Tell().currentMission!.index);
        Wait(days: 1);
        // What was done before the end of a mission still counts for it.
        Assert.Equal(1, Count(1, 500).currentMission!.index);
        m_game.Merge(m_game.Ask<MicroMissionClaimResponse>("/event/micromission/claim", m_game.Payload()));
        Count(2, 6);
        var boosted = m_game.Merge(m_game.Ask<MicroMissionClaimResponse>("/event/micromission/claim", m_game.Payload())).events[0];
        Assert.Equal(2, boosted.boostFactor);
        Assert.Equal(14, Count(3, 7).currentMission!.progress);
        Wait(days: 7);
        Assert.Empty(m_game.Tell().events);
    }

    [Fact]
    public void One_that_a_clock_began_too_early_is_played_at_once()
    {
        Tell();
        Wait(days: 2);
        Assert.Equal(1, Tell().currentMission!.index);
        Wait(days: -2);
        Assert.InRange(Tell().currentMission!.startTime, 0, new DateTimeOffset(m_clock.Now).ToUnixTimeMilliseconds() - 1);
    }

    [Fact]
    public void Colors_that_may_be_asked_for_lie_on_the_boards()
    {
        var settings = new ServerSettings();
        var config = settings.Events.eventConfig!.microMissionConfigs![0];
        Assert.All(config.colors!, static shore => Assert.All(shore, static color => Assert.InRange(color, TileObject.Type.Matchable1, TileObject.Type.Matchable8)));
        Assert.Equal(13, config.colors!.Length);
    }

    private MiniEventInfo Count(int mission, int count) => Assert.Single(m_game.TellOfWins(new Inventory.OperationUpdateMicroMissionProgress(mission, count)).events);

    private void Wait(int days)
    {
        m_clock.Now = m_clock.Now.AddDays(days);
        m_game.SignInAgain();
    }

    private MiniEventInfo Tell(params Inventory.OperationBase[] operations) => Assert.Single(m_game.Tell(operations).events);
}
