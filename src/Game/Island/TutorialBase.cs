using Plumora.Game.Player;

namespace Plumora.Game.Island;

/// <summary>The island's tutorials; each finished step is one bit of the player's progress.</summary>
public abstract partial class TutorialBase
{
    /// <summary>The steps that a player at this level has certainly seen.</summary>
    public static long GetTutorialFlagsForLevelProgress(int levelIndex) =>
        (levelIndex > 0 ? 1 : 0) | (levelIndex >= 3 ? 2 : 0) | (levelIndex > 5 ? 4 : 0) | (levelIndex >= 11 ? 56 : 0) | (levelIndex > 12 ? 64 : 0);

    public static void SetPersistentProgress(long flags)
    {
        if (GameProgress.Instance is { } progress)
            progress.SetIslandTutorialProgress(progress.GetIslandTutorialProgress() | flags);
    }
}
