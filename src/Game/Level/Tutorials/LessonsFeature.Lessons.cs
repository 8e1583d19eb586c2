using Plumora.Board;
using Plumora.Engine;
using TurnData = Plumora.Game.Level.Match3Tutorial.TurnData;

namespace Plumora.Game.Level;

public sealed partial class LessonsFeature
{
    private static readonly Dictionary<string, Template> s_lessons = new()
    {
        ["c_swap"] = Lesson<Match3Tutorial_1_intro>("m1", Move("4,4 > 4,3", "2,3 3,3 4,3 4,4")),
    };

    /// <summary>The finger shows this move, and no other cells can be touched.</summary>
    private static TurnData Move(string move, string lit = "", int directions = 0) => new()
    {
        forcedMoves = [.. Cells(move.Replace(">", ""))],
        highlightedTiles = [.. Cells(lit)],
        heroAllowedDirectionMask = directions,
    };

    /// <summary>Something to look at.</summary>
    private static TurnData Light(string lit) => new() { highlightedTiles = [.. Cells(lit)] };

    private static IEnumerable<IntVec2> Cells(string cells) =>
        cells.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(static cell => cell.Split(',')).Select(static cell => new IntVec2(int.Parse(cell[0]), int.Parse(cell[1])));
}
