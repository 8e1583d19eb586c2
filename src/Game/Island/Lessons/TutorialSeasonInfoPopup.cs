using System.Collections;

namespace Plumora.Game.Island;

/// <summary>Three lines about the season that runs.</summary>
public sealed class TutorialSeasonInfoPopup : TutorialAllRooms
{
    public string m_tutorialTID1 = "TID_XMAS_TUTORIAL_SEASON_INFO_1";
    public string m_tutorialTID2 = "TID_XMAS_TUTORIAL_SEASON_INFO_2";
    public string m_tutorialTID3 = "TID_XMAS_TUTORIAL_SEASON_INFO_3";

    public enum Step
    {
        One = 0,
        Two = 1,
        Three = 2,
    }

    public IEnumerator ShowStep(Step step)
    {
        string textId = step switch
        {
            Step.One => m_tutorialTID1,
            Step.Two => m_tutorialTID2,
            Step.Three => m_tutorialTID3,
            _ => "",
        };
        ShowOverlay(textId, isLeft: true, blockClicks: true, closeOnTap: true, showTapToContinue: true, invisibleOverlay: true);
        yield return WaitForOverlayTapped();
    }
}
