using System.Collections;
using Plumora.Game.Framework;
using Plumora.Game.Level;

namespace Plumora.Game.Island;

/// <summary>Lessons that can come in any room.</summary>
public abstract partial class TutorialAllRooms : TutorialBase
{
    protected IEnumerator WaitForOverlayTapped()
    {
        if (PopupManager.Instance?.GetPopup<PopupIslandTutorial>() == null)
            yield break;
        OverlayPressed = false;
        while (!OverlayPressed)
            yield return null;
    }

    protected static IEnumerator WaitPopupVisited(PopupBase popup)
    {
        while (popup is { IsAlive: true, IsOpened: false })
            yield return null;
        yield return popup.UntilClosed();
    }

    protected static IEnumerator WaitGachaClaimed()
    {
        bool isClaimed = false;
        void OnClaimed() => isClaimed = true;
        EventManager.Connect(Events.GachaOpeningFinished, OnClaimed);
        try
        {
            while (!isClaimed)
                yield return null;
        }
        finally
        {
            EventManager.Disconnect(Events.GachaOpeningFinished, OnClaimed);
        }
    }

    /// <summary>The boosters before a level are set free the next time that the player wants to play. Answers whether that has just become so.</summary>
    protected bool CheckForPregameBoosterTutorials()
    {
        if (CheckPersistentProgress(Progress.D6Completed) || LastLevel < LevelsUntilPregameBoosterTutorial)
            return false;
        SetPersistentProgress((long)Progress.D6Completed);
        TutorialName = "d6";
        PopupManager.Instance!.GetPopup<PopupLevelInfo>()?.SetMode(PopupLevelInfo.Mode.UnlockBoosters);
        return true;
    }
}
