/*
 * Offers five numbered callbacks that write facts about the running game, as text, into a
 * dictionary the caller passes in. With wraps each Tell method so that the game is looked up when
 * the callback runs, not when the list is read. Without a game nothing is written, so a key may be
 * missing.
 */
using System.Globalization;
using Plumora.Game.Framework;
using Plumora.Game.Island;

namespace Plumora.Game.App;

/// <summary>What events tell of where the player is and what is played.</summary>
public sealed class AnalyticsState : Feature, IHasPlayerState
{
    private const string OnIsland = "map";

    public IEnumerable<(int Turn, Action<Dictionary<string, string>> Tell)> PlayerState =>
        [(4, With(TellRoom)), (12, With(TellAttempts)), (17, With(TellMode)), (21, With(TellLevels)), (23, With(TellDifficulty))];

    private static Action<Dictionary<string, string>> With(Action<Dictionary<string, string>, GameManager> tell) => values =>
    {
        if (GameManager.Instance is { } game)
            tell(values, game);
    };

    private static void TellRoom(Dictionary<string, string> values, GameManager game) => values["map_index"] = Text(game.RoomIndex + 1);

    /// <summary>
    /// The road of the last played mode names the key, so it can differ by mode; nothing is written
    /// while IslandMenus has an instance.
    /// </summary>
    private static void TellAttempts(Dictionary<string, string> values, GameManager game)
    {
        if (IslandMenus.Instance == null && LevelRoad.Of(game.LastGamePlayMode) is { AnalyticsAttempts: { } key } road)
            values[key] = Text(road.LastAttempts);
    }

    private static void TellMode(Dictionary<string, string> values, GameManager game)
    {
        var road = IslandMenus.Instance == null ? LevelRoad.Of(game.LastGamePlayMode) : null;
        // Without a road both keys are still written: "map" and "-1".
        values["game_mode"] = road?.AnalyticsName ?? OnIsland;
        values["quest_level_index"] = Text(road?.AnalyticsQuestLevel ?? -1);
    }

    private static void TellLevels(Dictionary<string, string> values, GameManager game) => values["eoc_level"] = Text(game.LevelsCount);

    private static void TellDifficulty(Dictionary<string, string> values, GameManager game)
    {
        if (game.CurrentLevel is { } level)
            values["level_difficulty_group"] = level.levelParams.difficultyGroup.ToString();
    }

    private static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);
}
