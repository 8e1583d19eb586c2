using System.Collections;
using Plumora.Game.Framework;

namespace Plumora.Game.Island;

/// <summary>The lessons of every ordinary room but the first.</summary>
public sealed partial class TutorialParty : TutorialAllRooms
{
    private bool m_holdsPopups;

    protected override void CheckForTutorialStart()
    {
        if (LastLevel == LevelsUntilAreaUnlockTutorial)
            StartRoutine(CoSecondArea());
        else
            CheckForPregameBoosterTutorials();
    }

    protected override void OnDestroyed()
    {
        LetPopupsOpen();
        base.OnDestroyed();
    }

    private IEnumerator CoSecondArea()
    {
        var popups = PopupManager.Instance!;
        if (m_holdsPopups || !popups.CanOpenPopups)
            yield break;
        TutorialName = "d5";
        m_holdsPopups = true;
        popups.CanOpenPopups = false;
        try
        {
            while (popups.Transition.IsActive)
                yield return null;
            if (CheckPersistentProgress(Progress.D5_SecondAreaVisited))
                yield break;
            SetPersistentProgress((long)Progress.D5_SecondAreaVisited);
            LogAnalytics("1");
            UIElementScalePunch(IslandMenus.Instance!.PlayButton.Object);
            GameAnalytics.LogSingularAppEvent(GameAnalytics.SingularAppEvent.TutorialPassed);
        }
        finally
        {
            LetPopupsOpen();
        }
    }

    /// <summary>Whatever ends the lesson, popups come again.</summary>
    private void LetPopupsOpen()
    {
        if (!m_holdsPopups)
            return;
        m_holdsPopups = false;
        PopupManager.Instance?.CanOpenPopups = true;
    }
}
