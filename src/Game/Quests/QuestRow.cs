using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Framework;
using Plumora.Game.Level;
using Plumora.Game.Player;

namespace Plumora.Game.Quests;

/// <summary>Before a quest's level: whose it is, and how long the quest lasts.</summary>
public sealed class QuestRow : Feature, IBeforeLevel
{
    private const float Width = 830;

    int IPlace<IBeforeLevel>.Number => 5;

    public Template? Row => GameManager.Instance is { CurrentGamePlayMode: GamePlayMode.Event, CurrentQuest: { } quest } ? Make(quest) : null;

    private static Template Make(CompleteLevelsQuest quest) => new("Quest", made =>
    {
        made.Sized(Width, 112);
        made.AddPicture("Back", "ui/panel_inner").Fill();
        made.AddPicture("Icon", GameData.Instance?.GetQuestIcon(quest.questType)).Anchor(0, 0.5f).At(76, 4).Sized(122, 122).PreserveAspect = true;
        var name = made.AddText("Name", quest.NameTextId, 48, Kit.Brown).Anchor(0, 0.5f).Pivot(0, 0.5f).At(156, 0).Sized(370, 80);
        name.Align = TextAlign.Left;
        name.BestFit = true;
        var timer = QuestTimer.AddTo(made, 48);
        timer.m_getQuestFromGameManager = true;
        timer.m_countdownText!.Anchor(1, 0.5f).Pivot(1, 0.5f).At(-34, 0).Sized(260, 80).BestFit = true;
    }, isRect: true);
}
