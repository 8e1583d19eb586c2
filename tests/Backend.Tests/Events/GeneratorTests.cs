using Plumora.Backend.Web;
using Plumora.Game.LiveEvents;
using Plumora.Game.Player;
using srv;

namespace Plumora.Backend.Events;

/// <summary>The streak of the bird machine.</summary>
public sealed class GeneratorTests() : OwnServer(static clock => new ServerSettings { Clock = clock, HasCheats = true })
{
    [Fact]
    public void A_streak_begins_at_one_and_stays_between_none_and_three()
    {
        Assert.Equal((1, GlintGeneratorAffectedArea.SeasonalEvent), (Switch("GlintGenerator")!.streakProgress, Find(m_game.Tell())!.affectedArea));
        Assert.Equal([3, 3, 0, 2], new[] { 3, 70, -1, 2 }.Select(streak => Find(m_game.Tell(new Inventory.OperationUpdateGlintGeneratorStreak(streak)))!.streakProgress));
    }

    [Fact]
    public void A_dive_has_the_machine_in_its_own_levels() =>
        Assert.Equal(GlintGeneratorAffectedArea.HatchlingDive, Switch("Dive,GlintGenerator")!.affectedArea);

    [Fact]
    public void By_the_calendar_it_comes_with_each_dive_and_once_with_a_campaign()
    {
        m_game.Tell();
        var payload = m_game.Payload();
        payload.lastLevelIndex = 30;
        m_game.Tell(payload);
        var days = new Dictionary<GlintGeneratorAffectedArea, int>();
        for (int day = 0; day < m_server.Settings.Calendar.roundDays; day++)
        {
            m_clock.Now = m_clock.Now.AddDays(1);
            m_game.SignInAgain();
            var status = m_game.Tell();
            var machine = Find(status);
            Assert.Equal(status.hatchlingDive != null, machine is { affectedArea: GlintGeneratorAffectedArea.HatchlingDive });
            if (machine == null)
                continue;
            Assert.True(status.hatchlingDive != null || status.campaignData != null, "There is no level for it.");
            days[machine.affectedArea] = days.GetValueOrDefault(machine.affectedArea) + 1;
        }

        Assert.Equal([(GlintGeneratorAffectedArea.SeasonalEvent, 3), (GlintGeneratorAffectedArea.HatchlingDive, 3)], days.OrderBy(static pair => pair.Key).Select(static pair => (pair.Key, pair.Value)));
    }

    private MiniEventInfo? Switch(string names) =>
        Find(m_game.Merge(m_game.Ask<PlayerStatusResponse>($"/dev/event?name={names}&mode=on&minutes=60", m_game.Payload())));

    private static MiniEventInfo? Find(PlayerStatusResponse status) => status.events.Find(static info => info.type == QuestConfig.MiniEventType.GlintGenerator);
}
