using System.Collections;
using Plumora.Game.Framework;
using Plumora.Game.Player;
using Plumora.Game.Quests;

namespace Plumora.Game.Island;

/// <summary>The lessons of seasonal rooms.</summary>
public sealed partial class TutorialSeasons : TutorialAllRooms
{
    private const int Known = 1;

    /// <summary>What a season is about, in so many lines.</summary>
    public IEnumerator CoTutorialSeasonIntro(string seasonId, IReadOnlyList<string> textIds, Action? onSeasonStarted)
    {
        if (textIds.Count > 0)
            EventManager.SendSimpleEvent(Events.PyrraTutorialStarted);
        onSeasonStarted?.Invoke();
        TutorialName = seasonId + "_intro";
        for (int i = 0; i < textIds.Count; i++)
        {
            ShowText(textIds[i], isLast: i == textIds.Count - 1, invisibleOverlay: true);
            yield return WaitForOverlayTapped();
        }

        EventManager.SendSimpleEvent(Events.PyrraTutorialFinished);
        HideUIPointer();
        // The season's screen shows what was spoken of.
        while (PopupManager.Instance is { } popups && !popups.IsPopupOpen<PopupSeasonInfo>())
            yield return null;
        GameProgress.Instance!.SetSeasonTutorialProgress(QuestManager.Instance?.CurrentCampaignData?.id ?? seasonId, Known);
    }

    public void ShowText(string textId, bool isLast, bool invisibleOverlay) =>
        ShowOverlay(textId, isLeft: true, blockClicks: true, closeOnTap: isLast, showTapToContinue: !isLast, invisibleOverlay);
}
