/*
 * Finds the difficulty label of the current level. The configuration's three comma-separated lists
 * are matched against the level's asset name, and the level's own group counts when none of them
 * applies.
 */
using Plumora.Board;
using Plumora.Game.App;
using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.Level;

/// <summary>How hard the game says that a level is: as its author does, unless the configuration knows better.</summary>
public sealed class LevelDifficultyManager : SceneSingleton<LevelDifficultyManager, SingletonPolicyDontDestroy>
{
    private string[]? m_appConfigDisabledLevels;
    private string[]? m_appConfigForcedHardLevels;
    private string[]? m_appConfigForcedExtremeLevels;

    public LevelDifficultyGroups GetCurrentLevelDifficulty(bool checkHatchlingDive)
    {
        if (GameManager.Instance?.GetCurrentLevel(checkHatchlingDive) is not { } level)
            return LevelDifficultyGroups.Easy;
        var config = GameConfig.MasterConfig;
        // Each list is split once and then kept, so a later change of its text goes unnoticed,
        // whereas extremeLevelBannersDisabled is read anew on each call.
        m_appConfigDisabledLevels ??= config.noHardExtremeLabelsLevels.Split(',');
        m_appConfigForcedHardLevels ??= config.forcedHardLabelsLevels.Split(',');
        m_appConfigForcedExtremeLevels ??= config.forcedExtremeLabelsLevels.Split(',');
        // The order settles conflicts: a level in a forced list keeps that label even if it is
        // also in the disabled list or the banners are off.
        return m_appConfigForcedHardLevels.Contains(level.assetName) ? LevelDifficultyGroups.Extreme
            : m_appConfigForcedExtremeLevels.Contains(level.assetName) ? LevelDifficultyGroups.Nightmare
            : m_appConfigDisabledLevels.Contains(level.assetName) || config.extremeLevelBannersDisabled ? LevelDifficultyGroups.Easy
            : level.levelParams.difficultyGroup;
    }
}
