using System.Collections;
using Plumora.Game.App;
using Plumora.Game.Framework;
using Plumora.Game.Quests;

namespace Plumora.Game.Economy;

/// <summary>The way from a chest to what earns it.</summary>
public sealed partial class PopupGachaUnboxing
{
    /// <summary>To whatever goes on: a campaign, or a quest.</summary>
    public void PlayEvent()
    {
        var popups = PopupManager.Instance!;
        if (QuestManager.Instance is { CurrentCampaignData: not null })
            Close(() => popups.StartRoutine(EnterCampaign()));
        else if (QuestManager.Instance?.GetActiveCompleteLevelsQuest() is { } quest)
            popups.StartRoutine(GoToQuest(quest));
        else
            popups.GetPopup<PopupQuestStatus>()?.Open(PopupQuestStatus.Mode.QuestExpired, null, null);
    }

    private static IEnumerator EnterCampaign()
    {
        yield return WaitForTransition();
        QuestManager.Instance!.EnterCampaign("from_gacha");
    }

    private static IEnumerator GoToQuest(CompleteLevelsQuest quest)
    {
        using (new InputHold())
        {
            yield return CloseAndWait<PopupChestDetail>();
            yield return null;
            yield return CloseAndWait<PopupGachaUnboxing>();
        }

        if (Season.Instance is { } season && !string.IsNullOrEmpty(quest.groupId))
        {
            season.GoToSeasonAndOpenInfo();
        }
        else
        {
            EventManager.SendSimpleEvent(Events.LeavingRoom);
            GameManager.Instance!.GoToQuestIsland(quest, resetLastLevelResult: true, hasComeFromLevel: false);
        }

        yield return WaitForTransition();
    }

    private static IEnumerator WaitForTransition()
    {
        while (PopupManager.Instance!.Transition.IsActive)
            yield return null;
    }

    private static IEnumerator CloseAndWait<T>() where T : PopupBase
    {
        if (!PopupManager.Instance!.IsPopupOpen<T>())
            yield break;
        var popup = PopupManager.Instance.GetPopup<T>()!;
        popup.Close();
        yield return popup.UntilClosed();
    }
}
