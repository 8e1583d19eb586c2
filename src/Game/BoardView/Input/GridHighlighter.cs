using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Level;

namespace Plumora.Game.BoardView;

public static class GridHighlighter
{
    public static void HideHighlights() => throw new NotImplementedException();
    public static void HideObjectiveHighlights() => throw new NotImplementedException();
    public static void HighlightObjectives(bool isHammer, TileObject.Type colorRemoverType) => throw new NotImplementedException();
    public static void HighlightGridWithChargingBooster(ChargingBoosterTileObject booster, IntVec2 direction) => throw new NotImplementedException();
    public static void HighlightGridWithHero(HeroTileObject hero, IntVec2 direction) => throw new NotImplementedException();
    public static void HighlightMatch(Match? match, TileObject.Type type) => throw new NotImplementedException();
}
