using Plumora.Board;
using Plumora.Game.Player;

namespace Plumora.Game.LiveEvents;

/// <summary>A machine in each level, which launched birds fill until it makes some of its own.</summary>
public sealed partial class GlintGeneratorLogic : EventLogic
{
    public override QuestConfig.MiniEventType Type => QuestConfig.MiniEventType.GlintGenerator;

    /// <summary>The points that a launched bird gives.</summary>
    public static int GetScoreWillAdd(TileObject.Type type) => type switch
    {
        TileObject.Type.Hero1 => 10,
        TileObject.Type.Hero2 => 20,
        TileObject.Type.Hero3 => 15,
        TileObject.Type.Hero4 => 5,
        _ => 0,
    };
}
