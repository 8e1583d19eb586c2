using System.Collections;
using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Level;

/// <summary>What a player sees before the first move: the goals, a lesson, and the birds that events send.</summary>
public sealed partial class LevelManager
{
    private Routine? m_introduction;

    /// <summary>The board belongs to a lesson that hasn't begun yet.</summary>
    public bool IsLessonDue { get; private set; }

    /// <summary>Also before the level's scene is there.</summary>
    public static bool IsLessonAhead => FindTutorial() != null;

    public bool DoesCurrentLevelhaveTutorial() => IsLessonAhead;

    private static Template? FindTutorial() => Game.Road.IsBooked
        ? Features.Of<IHasLevelTutorials>().Select(static feature => feature.FindTutorial(Game.CurrentLevelName)).FirstOrDefault(static found => found != null)
        : null;

    private void StartDialogEnter()
    {
        m_gridView.HasCompletedStreakIntro = false;
        m_fsm.ProcessEvent(Events.AnimationComplete);
        m_introduction?.Stop();
        RemoveLesson();
        IsLessonDue = DoesCurrentLevelhaveTutorial();
        m_introduction = StartRoutine(ShowObjectivesSplashScreen());
    }

    private IEnumerator ShowObjectivesSplashScreen()
    {
        yield return null;
        while (PopupManager.Instance is { Transition.IsActive: true })
            yield return null;
        m_gridView.LetPiecesArrive();
        var splash = PopupManager.Instance?.GetPopup<PopupSplashLevelObjectives>();
        if (splash != null)
        {
            splash.Open(Game.GetLevelIndex());
            yield return Wait.UntilOrTimeout(() => !splash.IsClosed, 2, "the splash of goals to open");
            while (!splash.IsClosed)
                yield return null;
        }

        m_gridView.HasShownGoals = true;
        EventManager.SendSimpleEvent(Events.ShowPauseButton);
        yield return OpenForEvents();
        // A lesson points at cells that the goals fly across.
        while (IsLessonDue && splash is { AreGoalsFlying: true })
            yield return null;
        // The board takes no move before this.
        m_gridView.HasCompletedStreakIntro = true;
        EventManager.SendSimpleEvent(Events.PlacingStreakPowerUpsCompleted);

        // A lesson goes on whenever the board comes to rest, so it can't begin before.
        while (!m_gridView.IsIdle)
            yield return null;
        InitTutorial();
    }

    /// <summary>Each runs by itself, so that a fault of one event doesn't keep the board closed.</summary>
    private IEnumerator OpenForEvents()
    {
        foreach (var place in Features.Of<ILevelOpening>())
        {
            if (GameHUD.Instance is not { } hud || m_gameLogic is not { } rules || place.OpenLevel(hud, rules, m_gridView) is not { } steps)
                continue;
            var opening = StartRoutine(steps);
            try
            {
                yield return opening;
            }
            finally
            {
                opening.Stop();
            }
        }
    }

    private void InitTutorial()
    {
        IsLessonDue = false;
        m_tutorial = InstantiateTutorial();
        if (m_tutorial is { } tutorial)
        {
            tutorial.Construct();
            tutorial.SetCurrentTurn(0);
            tutorial.Advance();
        }

        EventManager.SendSimpleEvent(Events.ShowPauseButton);
    }

    private Match3Tutorial? InstantiateTutorial()
    {
        if (!Game.IsLevelStartedByMe)
            return World.Scenes.FindWithTag(Match3Tutorial.LessonTag)?.Get<Match3Tutorial>();
        RemoveLesson();
        if (FindTutorial()?.Copy<Match3Tutorial>(Match3TutorialUI.Instance?.Object) is { } tutorial)
        {
            tutorial.Transform.LocalPosition = new Vector3(1000);
            return tutorial;
        }

        if (Game.GetLevelIndex() <= 200 && Game.Road.HasLessons)
            LevelAnalytics.TutorialStep("no_tutorial");
        return null;
    }

    /// <summary>Another attempt has a lesson of its own.</summary>
    private void RemoveLesson()
    {
        if (Game.IsLevelStartedByMe)
            World.Scenes.FindWithTag(Match3Tutorial.LessonTag)?.RemoveNow();
    }
}
