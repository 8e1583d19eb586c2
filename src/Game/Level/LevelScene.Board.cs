using Plumora.Engine;
using Plumora.Game.BoardView;

namespace Plumora.Game.Level;

public static partial class LevelScene
{
    /// <summary>Timings and colours of the board that differ from its defaults, and the ground's template.</summary>
    private static void Dress(GridView view)
    {
    }

    /// <summary>What stands beside the board: the pond for rescued fish.</summary>
    private static void BuildAround(GridView view)
    {
    }
}
