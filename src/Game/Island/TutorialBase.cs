using Plumora.Game.Player;

namespace Plumora.Game.Island;

/// <summary>The island's tutorials; each finished step is one bit of the player's progress.</summary>
public abstract partial class TutorialBase
{
    [Flags]
    public enum Progress : long
    {
        /// <summary>The boosters before a level are known.</summary>
        D6Completed = 64,
    }

    public static bool CheckPersistentProgress(Progress flags) => (GameProgress.Instance?.GetIslandTutorialProgress() & (long)flags) > 0;

    /// <summary>The steps that a player at this level has certainly seen.</summary>
    public static long GetTutorialFlagsForLevelProgress(int levelIndex) =>
        (levelIndex > 0 ? 1 : 0) | (levelIndex >= 3 ? 2 : 0) | (levelIndex > 5 ? 4 : 0) | (levelIndex >= 11 ? 56 : 0) | (levelIndex > 12 ? 64 : 0);

    public static void SetPersistentProgress(long flags)
    {
        if (GameProgress.Instance is { } progress)
            progress.SetIslandTutorialProgress(progress.GetIslandTutorialProgress() | flags);
    }
}
