using Plumora.Board;

namespace Plumora.Game.LiveEvents;

/// <summary>The points that a launched bird gives to the generator event.</summary>
public static class GlintGeneratorLogic
{
    public static int GetScoreWillAdd(TileObject.Type type) => type switch
    {
        TileObject.Type.Hero1 => 10,
        TileObject.Type.Hero2 => 20,
        TileObject.Type.Hero3 => 15,
        TileObject.Type.Hero4 => 5,
        _ => 0,
    };
}
