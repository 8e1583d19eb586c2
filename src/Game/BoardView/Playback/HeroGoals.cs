using Plumora.Board;
using Plumora.Game.Level;

namespace Plumora.Game.BoardView;

internal static class HeroGoals
{
    /// <summary>The open goal that a hero of this kind counts for: any hero first, then its own kind.</summary>
    public static ObjectiveInfo? Find(TileObject.Type type)
    {
        var panel = GameHUD.Instance?.m_objectivesPanel;
        var goal = panel?.GetCollectHeroesObjective() ?? panel?.GetCollectHeroObjective(type);
        return goal is { IsCompleted: false } ? goal : null;
    }
}
