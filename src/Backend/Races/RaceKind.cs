using Plumora.Backend.Boards;
using Plumora.Backend.Rivals;
using Plumora.Backend.Web;
using Plumora.Game.LiveEvents;
using Plumora.Game.Player;

namespace Plumora.Backend.Races;

/// <summary>Five race each other with the levels they win. Whoever is over the line first ends it for all.</summary>
public sealed class RaceKind : BoardKind
{
    private const int Racers = 5;

    public const int LevelPoints = 5;

    public const int HardLevelPoints = 10;

    /// <summary>Far more than a level holds.</summary>
    private const int MostThingsOfLevel = 1000;

    /// <summary>One level in so many is worth more.</summary>
    private const int HardEvery = 6;

    /// <summary>Players join when they are about to play, so more of their levels fall into a race than into other days. So it is with all.</summary>
    private const double Zeal = 1.3;

    public override string Name => "race";

    public override int GetSize(ServerSettings settings, int league) => Racers;

    public override int Count(IEnumerable<PlayedLevel> levels, Draws chance)
    {
        int points = 0;
        foreach (var _ in levels.Where(static level => level.IsWon))
            points += chance.Next(HardEvery) == 0 ? HardLevelPoints : LevelPoints;
        return points;
    }

    public override Habits GetHabits(int league, ref Draws draws)
    {
        var habits = base.GetHabits(league, ref draws);
        return habits with { LeastWins = habits.LeastWins * Zeal, MostWins = habits.MostWins * Zeal, DaysOff = 0 };
    }

    public override ServerConfig.LeaderboardTierConfig[] GetPrizes(ServerSettings settings, int league) => ConfigOf(settings)?.grandPrixPrizeTiers ?? [];

    /// <summary>Set for those who win a level a day; who wins more has farther to go.</summary>
    public static int FindLine(ServerSettings settings, int league) => (int)((ConfigOf(settings)?.grandPrixFinishLine ?? 0) * Habits.GetPace(league));

    /// <summary>
    /// What a won level can bring: its own points, and where the missions want something that counts in the race, too, one for each of it.
    /// </summary>
    internal static int FindMostOfLevel(ServerSettings settings) =>
        ConfigOf(settings) is { socialMissionType: SocialMissionType.DestroyMud } config
            && !Array.Exists(config.missionList ?? [], static mission => mission.specialTarget == MicroMissionSpecialTarget.Mud)
            ? HardLevelPoints
            : HardLevelPoints + MostThingsOfLevel;

    internal static QuestConfig.MicroMissionConfig? ConfigOf(ServerSettings settings) => settings.Events.eventConfig?.microMissionConfigs?.FirstOrDefault();
}
