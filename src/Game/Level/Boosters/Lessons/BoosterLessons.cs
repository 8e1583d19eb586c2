using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.Framework;
using TurnData = Plumora.Game.Level.Match3Tutorial.TurnData;

namespace Plumora.Game.Level;

/// <summary>The lessons of the boosters, each in the level that brings one.</summary>
public sealed class BoosterLessons : Feature, IHasLevelTutorials
{
    private static readonly Dictionary<string, Template> s_lessons = new()
    {
        ["c_hammer"] = Lesson<Match3Tutorial_intro_ingame_hammer>("intro_ingame_hammer", Drop(4, 3)),
        ["c_hulvar"] = Lesson<Match3Tutorial_22_intro>("22_intro", Drop(4, 8), new TurnData
        {
            forcedMoves = [new(4, 8), new(4, 7)],
            highlightedTiles = [.. Enumerable.Range(0, 9).Select(static y => new IntVec2(4, y))],
            heroAllowedDirectionMask = 8,
        }),
        ["c_colours"] = Lesson<Match3Tutorial_28_intro_ingame_DiscoBall>("28_intro_ingame_DiscoBall", Drop(4, 3)),
    };

    public Template? FindTutorial(string levelName) => s_lessons.GetValueOrDefault(levelName);

    /// <summary>Nothing is marked while the booster is introduced. Its button lies beside the board.</summary>
    private static Template Lesson<T>(string id, params ReadOnlySpan<TurnData> afterIntroduction) where T : BoosterTutorial, new() =>
        LessonsFeature.Lesson<T>(id, static lesson => lesson.m_isOutsideInputAllowed = true, [new(), .. afterIntroduction]);

    /// <summary>Only this cell takes the booster.</summary>
    private static TurnData Drop(int x, int y) => new() { forcedMoves = [new(x, y)], highlightedTiles = [new(x, y)] };
}
