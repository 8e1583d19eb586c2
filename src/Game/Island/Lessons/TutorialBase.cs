using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Framework;
using Plumora.Game.Level;
using Plumora.Game.Player;

namespace Plumora.Game.Island;

/// <summary>The island's lessons; each that is finished is one bit of the player's progress. They stand in the rooms.</summary>
public abstract partial class TutorialBase : Component
{
    protected const int LevelsUntilFirstHatchlingTutorial = 2;
    protected const int LevelsUntilSecondHatchlingTutorial = 5;
    protected const int LevelsUntilThirdHatchlingTutorial = 10;
    protected const int LevelsUntilAreaUnlockTutorial = 10;
    protected const int LevelsUntilPregameBoosterTutorial = 12;

    private bool m_isMovingIn;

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
    public static bool IsHatchlingTutorialInProgress => World.CurrentOrNone?.Slot<Shared>().MovingIn is { IsAlive: true };

    /// <summary>The lesson's name in the records.</summary>
    public string TutorialName { get; protected set; } = "";

    protected static int LastLevel => GameProgress.Instance?.LastLevelIndex ?? 0;

    public static bool CheckPersistentProgress(Progress flags) => (GameProgress.Instance?.GetIslandTutorialProgress() & (long)flags) > 0;

    /// <summary>The steps that a player at this level has certainly seen.</summary>
    public static long GetTutorialFlagsForLevelProgress(int levelIndex) =>
        (levelIndex > 0 ? 1 : 0) | (levelIndex >= 3 ? 2 : 0) | (levelIndex > 5 ? 4 : 0) | (levelIndex >= 11 ? 56 : 0) | (levelIndex > 12 ? 64 : 0);

    public static void SetPersistentProgress(long flags)
    {
        if (GameProgress.Instance is { } progress)
            progress.SetIslandTutorialProgress(progress.GetIslandTutorialProgress() | flags);
    }

    public void LogAnalytics(string step) => LevelAnalytics.TutorialStep($"{TutorialName}_{step}");

    protected virtual void CheckForTutorialStart() { }

    /// <summary>Whoever only looks at a room isn't taught.</summary>
    protected override void OnCreate()
    {
        if (!FirstScreen.IsOnlyLook)
            EventManager.ConnectFor(this, Events.CheckForTutorialStart, CheckForTutorialStart);
    }

    protected override void OnDestroyed()
    {
        SetMovingIn(false);
        CloseOverlay();
        foreach (var left in World.Scenes.FindAllWithTag(TutorialTag))
            left.Remove();
    }

    /// <summary>The mark goes with the lesson, however that ends.</summary>
    protected void SetMovingIn(bool isMovingIn)
    {
        if (m_isMovingIn == isMovingIn)
            return;
        m_isMovingIn = isMovingIn;
        World.Slot<Shared>().MovingIn = isMovingIn ? this : null;
    }

    private sealed class Shared
    {
        public TutorialBase? MovingIn;
    }
}
