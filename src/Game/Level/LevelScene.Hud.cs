using Plumora.Engine;

namespace Plumora.Game.Level;

public static partial class LevelScene
{
    /// <summary>The strip above the board, the suggesters, and the key that opens the list of levels.</summary>
    private static void BuildHud()
    {
    }
}
