/*
 * Answers questions about hints, highlighting and matching with fixed values; no property has a
 * setter, so another value takes a new build.
 */
namespace Plumora.Game.Player;

/// <summary>Switches of the game that come with the build.</summary>
public static class GameConfig
{
    public static bool MoveHighlighter => true;
    public static float MoveSuggestionDelay => 3;
    /// <summary>
    /// Equal to the normal delay: both give 3.
    /// </summary>
    public static float MoveSuggestionDelaySlow => 3;
    public static int ObjectivesLeftHighlighter => 0;
    public static int ShowHintAfterTurn => -1;
    public static bool ThemeMatchable_IsEnabled => false;
    public static bool DisableVisualizationFallbackFeature => false;
    public static bool IsSquareMatchEnabled => true;
}
