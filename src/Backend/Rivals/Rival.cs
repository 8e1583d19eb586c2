namespace Plumora.Backend.Rivals;

/// <summary>
/// Somebody on a board whom the program makes up. One number is all that there is of them: who they are, and each level that they have
/// played, follows from it and the clock. They know nobody's score.
/// </summary>
/// <param name="Seed">Theirs alone.</param>
/// <param name="NameSeed">Of their name, as players have one too.</param>
/// <param name="ImageSeed">Of their picture.</param>
/// <param name="HasPass">Wears the frame of the island pass.</param>
public sealed record Rival(ulong Seed, int NameSeed, int ImageSeed, bool HasPass)
{
    private const double SecondSitting = 0.45;
    private const double FirstHour = 7.5;
    private const double LastHour = 21.5;
    private const double ShortestLevel = 1.6;
    private const double LongestLevel = 4.2;

    /// <summary>The levels that they have finished in this time, in their order. Asked again later there are more of them, none else.</summary>
    public IEnumerable<PlayedLevel> Play(Habits habits, DateTime from, DateTime until)
    {
        for (var day = from.Date; day < until; day = day.AddDays(1))
        {
            foreach (var level in PlayDay(habits, day))
            {
                if (level.Time > until)
                    yield break;
                if (level.Time >= from)
                    yield return level;
            }
        }
    }

    public int CountWins(Habits habits, DateTime from, DateTime until) => Play(habits, from, until).Count(static level => level.IsWon);

    /// <summary>One or two sittings between morning and night. A few evenings end early, since midnight belongs to the next day.</summary>
    private IEnumerable<PlayedLevel> PlayDay(Habits habits, DateTime day)
    {
        var draws = new Draws(Seed ^ unchecked((ulong)day.Ticks * 0x9E3779B97F4A7C15));
        if (draws.NextShare() < habits.DaysOff)
            yield break;
        // The share behind the point decides whether there is one more.
        int wins = (int)Math.Floor(draws.Between(habits.LeastWins, habits.MostWins) + draws.NextShare());
        int later = draws.NextShare() < SecondSitting ? draws.Next(wins + 1) : 0;
        double half = (FirstHour + LastHour) / 2;
        var time = day.AddHours(later > 0 ? draws.Between(FirstHour, half - 1) : draws.Between(FirstHour, LastHour - 1));
        for (int won = 0; won < wins;)
        {
            if (won == wins - later && later > 0)
            {
                var evening = day.AddHours(draws.Between(half, LastHour - 1));
                time = evening > time ? evening : time;
                later = 0;
            }

            time = time.AddMinutes(draws.Between(ShortestLevel, LongestLevel));
            bool isWon = draws.NextShare() < habits.Skill;
            if (isWon)
                won++;
            if (time >= day.AddDays(1))
                yield break;
            yield return new PlayedLevel(time, isWon);
        }
    }
}

public readonly record struct PlayedLevel(DateTime Time, bool IsWon);
