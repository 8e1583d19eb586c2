using Plumora.Board;
using Plumora.Game.App;
using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.Level;

/// <summary>What is told of an attempt at a level, for people who want to make levels better.</summary>
public static partial class LevelAnalytics
{
    private const string Completed = "completed";

    /// <summary>Counts up when lessons change so much that their steps can't be compared any more.</summary>
    private const int TutorialVersion = 5;

    /// <summary>An attempt has ended, and its level still stands.</summary>
    public static void LevelSummary(GameManager game, LevelRoad road)
    {
        GameAnalytics.Send("level_summary", () => GameAnalytics.Values(
        [
            .. Headline(game.m_currentLevelIndex, game.CurrentLevelName), ("level_tag", game.LevelsTag),
            .. LevelManager.Instance is { LevelWinCondition: { } goals } level ? [.. GoalsOf(level), .. PlayOf(level, goals)] : Array.Empty<(string, object)>(),
            ("playout", Convert.ToBase64String([.. game.PlayoutData])), ("level_version", VersionOf(game)),
            ("difficulty_tag_visible", DifficultyOf(game.CurrentLevel?.levelParams.difficultyGroup)),
            .. EventsOf(game), .. HelpOf(),
        ]));
        FollowUp(road.Mode, road.AnalyticsName, game.m_currentLevelIndex);
    }

    /// <summary>The win is booked after its level has gone, perhaps in another run. What is prepared by then says nothing about it.</summary>
    public static void LateLevelSummary(WonLevel win)
    {
        string? mode = LevelRoad.Of(win.mode).AnalyticsNameOf(win);
        GameAnalytics.Send("level_summary", () => GameAnalytics.Optional(
        [
            .. Headline(win.levelIndex, win.levelName).Select(static pair => (pair.Name, (object?)pair.Value)), ("game_mode", mode),
            ("level_difficulty_group", win.difficulty), ("difficulty_tag_visible", DifficultyOf(win.difficulty)),
        ]));
        FollowUp(win.mode, mode, win.levelIndex);
    }

    /// <summary>An in-level booster was dropped onto a cell; what lies there is told from the top down.</summary>
    public static void UsedBooster(Inventory.ItemTypes booster, IntVec2 tile)
    {
        if (GameManager.Instance is not { } game || LevelManager.Instance is not { Grid: { } grid } level)
            return;
        int count = grid.GetTileObjectCount(tile.x, tile.y);
        var pieces = Enumerable.Range(1, count).Select(place => grid.GetTileObject(tile.x, tile.y, count - place)?.TileObjectType.ToString());
        GameAnalytics.Send("boost_use", GameAnalytics.Values(
            ("level_name", game.CurrentLevelName), ("level_tag", game.LevelsTag), ("level_pack", 0), ("level_version", VersionOf(game)), ("boost_id", booster),
            ("moves_left", level.TurnsLeft), ("target_tile_contents", count == 0 ? "empty" : string.Join(" , ", pieces)), ("coordinates", tile)));
    }

    public static void TutorialStep(string step) => GameAnalytics.Send("tutorial_step_start", GameAnalytics.Values(
        ("tutorial_step", step), ("tutorial_version", TutorialVersion),
        ("level_number", LevelRoad.Of(GameManager.Instance?.LastGamePlayMode ?? GamePlayMode.Saga).AnalyticsLevel)));

    private static (string Name, object Value)[] Headline(int levelIndex, string levelName) =>
    [
        ("level_max", levelIndex + 1), ("level_name", levelName), ("level_pack", 0),
        ("origin_screen", GameAnalytics.currentLevelSummary.originScreen), ("exit_screen", GameAnalytics.currentLevelSummary.exitScreen),
    ];

    private static void FollowUp(GamePlayMode mode, string? modeName, int levelIndex)
    {
        bool isWon = GameAnalytics.currentLevelSummary.exitScreen == Completed;
        if (isWon)
            GameAnalytics.LogFacebookAchievedLevel(levelIndex, modeName ?? "");
        if (mode != GamePlayMode.Saga)
            return;
        if (!isWon)
            GameAnalytics.LogSingularAppEvent(GameAnalytics.SingularAppEvent.LevelFailed);
        else if (Enum.TryParse<GameAnalytics.SingularProgressEvent>("LevelProgress" + (levelIndex + 1), out var milestone))
            GameAnalytics.LogSingularProgressEvent(milestone);
    }

    private static string VersionOf(GameManager game) => game.CurrentLevelHash is { Length: > 0 } hash ? hash : "unknown";

    private static string DifficultyOf(LevelDifficultyGroups? difficulty) => difficulty switch
    {
        _ when GameConfig.MasterConfig.extremeLevelBannersDisabled => "easy",
        LevelDifficultyGroups.Nightmare => "nightmare",
        LevelDifficultyGroups.Extreme => "extreme",
        _ => "easy",
    };

    private static IEnumerable<(string Name, object Value)> GoalsOf(LevelManager level)
    {
        yield return ("objective_cleared", level.PercentageOfObjectivesCleared);
        foreach (var (name, total, done) in ((string, int, int)[])
        [
            ("collect", level.GoalCollectedTotal, level.GoalCollectedDone), ("goo", level.GoalGooTotal, level.GoalGooDone),
            ("clear", level.GoalClearTotal, level.GoalClearDone), ("enemy", level.GoalEnemyTotal, level.GoalEnemyDone),
            ("rescue", level.GoalRescueTotal, level.GoalRescueDone), ("mushroom", level.GoalMushroomTotal, level.GoalMushroomDone),
            ("giftbox", level.GoalGiftboxTotal, level.GoalGiftboxDone), ("ice", level.GoalIceTotal, level.GoalIceDone),
            ("lava", level.GoalLavaTotal, level.GoalLavaDone), ("blocker", level.GoalBlockerTotal, level.GoalBlockerDone),
            ("heroes", level.GoalHeroesTotal, level.GoalHeroesDone), ("gemblockmarbles", level.GoalGemblockMarblesTotal, level.GoalGemblockMarblesDone),
            ("coloredLava", level.GoalColoredLavaTotal, level.GoalColoredLavaDone),
            ("clear_all_reinforced_crate", level.GoalReinforcedCrateTotal, level.GoalReinforcedCrateDone),
            ("hero1", level.GoalHero1Total, level.GoalHero1Done), ("hero2", level.GoalHero2Total, level.GoalHero2Done),
            ("hero3", level.GoalHero3Total, level.GoalHero3Done), ("blocker_glass", level.GoalMovableBlockerGlassTotal, level.GoalMovableBlockerGlassDone),
            ("blocker_wood", level.GoalMovableBlockerWoodTotal, level.GoalMovableBlockerWoodDone),
            ("blocker_stone", level.GoalMovableBlockerStoneTotal, level.GoalMovableBlockerStoneDone),
            ("blocker_marble", level.GoalMovableBlockerMarbleTotal, level.GoalMovableBlockerMarbleDone),
        ])
        {
            yield return ($"goal_{name}_total", total);
            yield return ($"goal_{name}_done", done);
        }
    }

    private static (string Name, object Value)[] PlayOf(LevelManager level, CrumbixLevelWinCondition goals) =>
    [
        ("moves_limit", goals.MaxTurnCount),
        ("moves_modified", level.TotalPlusMovesUsed + level.NumberOfPlusMovesFromAdsUsed * GameConfig.LevelExtraTurnsAds + (level.LevelGift?.GetExtraMoves() ?? 0)),
        ("moves_used", level.TurnCounter), ("moves_left", level.TurnsLeft), ("seed", level.CurrentSeed),
        ("boost_1_used", level.Booster1Used), ("boost_2_used", level.Booster2Used), ("boost_3_used", level.Booster3Used),
        ("boost_4_used", level.NumberOfBombsUsed), ("boost_5_used", level.NumberOfHammersUsed), ("boost_6_used", level.NumberOfColorRemoversUsed),
        ("movesplus5_used", level.NumberOfPlusMovesUsed + level.NumberOfPlusMovesFromAdsUsed),
        ("movesplusbuy_used", level.NumberOfPlusMovesUsed), ("movesplusads_used", level.NumberOfPlusMovesFromAdsUsed),
        ("match_3_count", level.NumberOfMatchesWith3Elements), ("match_4_count", level.NumberOfMAtchesWith4Elements),
        ("match_5_count", level.NumberOfMatchesWith5Elements), ("match_6_count", level.NumberOfMatchesWith6Elements),
        ("match_7_plus_count", level.NumberOfMatchesWith7AndMoreElements),
        ("spawns_pyrra", level.NumberOfPyrraSpawned), ("spawns_vexel", level.NumberOfVexelSpawned), ("spawns_thudra", level.NumberOfThudraSpawned),
        ("heroes_left", level.NumberOfHeroesLeft), ("max_bird_combo", level.MaxBirdCombo), ("cascades_count", level.NumberOfCascades),
        ("time_spent", level.TimeSpent), ("shuffles", level.NumberOfShuffles), ("moves_until_shuffle", level.MovesUntilShuffle),
        ("matchables_destroyed", level.MatchablesDestroyed), ("level_bound_item", level.LevelGift?.stringId?.ToLowerInvariant() ?? "none"),
        ("is_safety_level", GameManager.Instance?.CurrentLevel is { isSafetyNetData: true } ? 1 : 0),
    ];

    /// <summary>What has changed the number of moves, where it may.</summary>
    private static IEnumerable<(string Name, object Value)> HelpOf()
    {
        if (ReliefSystemManager.Instance is { IsActivated: true } relief)
            yield return ("reliefStage", relief.ActiveReliefStage);
        if (DynamicLevelMoveCountManager.Instance is { IsActivated: true } moves)
            yield return ("dynamicMoveCountStatus", moves.DynamicMoveCountStatus);
    }
}
