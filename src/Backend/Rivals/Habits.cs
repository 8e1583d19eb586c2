namespace Plumora.Backend.Rivals;

/// <summary>How much somebody plays.</summary>
/// <param name="LeastWins">Levels won on a day with little time.</param>
/// <param name="MostWins">Levels won on a day with much.</param>
/// <param name="DaysOff">The share of days without any.</param>
/// <param name="Skill">The share of levels that are won.</param>
public readonly record struct Habits(double LeastWins, double MostWins, double DaysOff, double Skill)
{
    private const double UsualDaysOff = 0.15;
    private const double OwnPace = 0.3;
    private const double WorstSkill = 0.7;
    private const double BestSkill = 0.85;

    /// <summary>Levels won a day in each of the seven leagues, from the lowest.</summary>
    private static readonly double[] s_leaguePace = [1, 2, 3.5, 5.5, 8, 12, 18];

    /// <summary>Somebody who wins about as much as people in this league do, a little more or less each.</summary>
    public static Habits InLeague(int league, ref Draws draws)
    {
        double wins = GetPace(league) * Math.Exp(draws.NextNormal(OwnPace)) / (1 - UsualDaysOff);
        return new Habits(wins * 0.4, wins * 1.6, UsualDaysOff, DrawSkill(ref draws));
    }

    /// <summary>Levels that people in this league win a day.</summary>
    public static double GetPace(int league) => s_leaguePace[Math.Clamp(league, 0, s_leaguePace.Length - 1)];

    public static double DrawSkill(ref Draws draws) => draws.Between(WorstSkill, BestSkill);
}
