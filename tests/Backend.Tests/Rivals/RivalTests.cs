using Plumora.Backend.Web;
using Plumora.Game.Hatchlings;

namespace Plumora.Backend.Rivals;

/// <summary>The people on the boards: nobody can tell when their scores were worked out.</summary>
public sealed class RivalTests
{
    private static readonly DateTime s_start = new(2026, 12, 21, 8, 0, 0, DateTimeKind.Utc);

    private readonly ServerSettings m_settings = new();

    [Fact]
    public void The_same_board_has_the_same_people_and_no_name_twice()
    {
        const int Own = 4711;
        var rivals = m_settings.Crowd.Gather("league/2026-12-21/7", 400, Own);
        Assert.Equal(rivals, m_settings.Crowd.Gather("league/2026-12-21/7", 400, Own));
        Assert.NotEqual(rivals[0], m_settings.Crowd.Gather("league/2026-12-21/8", 1, Own)[0]);
        Assert.Equal(401, rivals.Select(rival => m_settings.Crowd.GetName(rival.NameSeed)).Append(m_settings.Crowd.GetName(Own)).Distinct().Count());
        Assert.InRange(rivals.Count(static rival => rival.HasPass), 20, 65);

        var rooms = m_settings.Config.roomConfigs!.SelectMany(static room => room.roomHatchlings!).ToArray();
        foreach (var rival in rivals)
        {
            Assert.True(rival.NameSeed > 0);
            var hatchling = m_settings.Catalogue.hatchlings[rooms[HatchlingSeedManager.GetHatchlingSeedFromAvatarSeed(rival.ImageSeed) - 1].hatchling!];
            Assert.InRange(HatchlingSeedManager.GetOutfitSeedFromAvatarSeed(rival.ImageSeed), 1, hatchling.outfits.Count);
            Assert.InRange(HatchlingSeedManager.GetFrameSeedFromAvatarSeed(rival.ImageSeed), 1, 3);
        }
    }

    [Fact]
    public void What_was_played_stays_whenever_one_looks()
    {
        var rival = m_settings.Crowd.Gather("hunt", 1)[0];
        var habits = new Habits(6, 10, 0.1, 0.8);
        var week = rival.Play(habits, s_start, s_start.AddDays(7)).ToArray();
        Assert.NotEmpty(week);
        Assert.Equal(week.OrderBy(static level => level.Time), week);
        for (var now = s_start; now < s_start.AddDays(7); now = now.AddHours(1.7))
            Assert.Equal(week.Where(level => level.Time <= now), rival.Play(habits, s_start, now));
        Assert.All(week, static level => Assert.InRange(level.Time.Hour, 7, 23));
    }

    [Fact]
    public void In_each_league_people_win_as_much_as_is_usual_there()
    {
        double[] pace = [1, 2, 3.5, 5.5, 8, 12, 18];
        for (int league = 0; league < pace.Length; league++)
        {
            double won = m_settings.Crowd.Gather("league" + league, 600).Average(rival =>
            {
                var draws = new Draws(rival.Seed);
                return rival.CountWins(Habits.InLeague(league, ref draws), s_start, s_start.AddDays(7)) / 7.0;
            });
            Assert.InRange(won / pace[league], 0.9, 1.15);
        }
    }
}
