using Plumora.Backend.Events;
using Plumora.Backend.Players;
using Plumora.Game.Player;

namespace Plumora.Backend.Raid;

/// <summary>The main road: three camps of sixteen levels, each with a boss at its end.</summary>
internal static class RaidWay
{
    private const int Camps = 3;
    private const int LevelsOfCamp = 16;

    /// <summary>The raid's own levels stand at the start and in the middle of the camps, as far as they go. The others are boards of the saga.</summary>
    public static string[] LayOut(Visit visit, QuestConfig.RaidConfig config)
    {
        string[] own = visit.Settings.Levels.Pool("raid");
        var bosses = new Queue<string>(own.TakeLast(Camps));
        var others = new Queue<string>(own.SkipLast(Camps));
        var boards = new Queue<string>(SagaBoards.Draw(
            visit, Camps * LevelsOfCamp - own.Length, config.firstBoard, visit.Settings.Levels.LocalLevelsCount, config.boardsWithBoss ?? []));
        return [.. Enumerable.Range(1, Camps * LevelsOfCamp).Select(level =>
            (level % LevelsOfCamp == 0 ? bosses : level % (LevelsOfCamp / 2) == 1 && others.Count > 0 ? others : boards).Dequeue())];
    }
}
