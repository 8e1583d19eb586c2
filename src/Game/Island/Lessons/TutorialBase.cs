using Plumora.Engine;
using Plumora.Game.Player;

namespace Plumora.Game.Island;

/// <summary>The island's lessons; each that is finished is one bit of the player's progress.</summary>
public abstract partial class TutorialBase : Component
{
    [Flags]
    public enum Progress : long
    {
        None = 0,
        D1Introviewed = 1,
        D2Completed = 2,
        D3Completed = 4,
        D4Completed = 8,
        D5_InvitationReceived = 16,
        D5_SecondAreaVisited = 32,

        /// <summary>The boosters before a level are known.</summary>
        D6Completed = 64,
        FreeOutfitReceived = 128,
        FreeGachaViewed = 1024,
        QuestOnboardingStart = 2048,
        QuestOnboardingEnd = 4096,
    }

    /// <summary>Somebody moves in under guidance; meanwhile nobody else speaks.</summary>
    public static bool IsHatchlingTutorialInProgress
    {
        get => World.Current.Slot<Shared>().IsHatchlingMovingIn;
        protected set => World.Current.Slot<Shared>().IsHatchlingMovingIn = value;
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

    private sealed class Shared
    {
        public bool IsHatchlingMovingIn;
    }
}
