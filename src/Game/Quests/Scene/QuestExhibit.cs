using System.Globalization;
using Plumora.Game.App;
using Plumora.Game.Framework;

namespace Plumora.Game.Quests;

/// <summary>Something to play for whoever only looks at a quest's scene.</summary>
internal static class QuestExhibit
{
    private const long Hour = 3600;

    /// <summary>With "--level 4" behind "--scene" the third level has just been won.</summary>
    public static void Begin(QuestType kind)
    {
        var game = GameManager.Instance!;
        QuestManager.Instance!.MockQuestDurationSeconds = Hour;
        CompleteLevelsQuest quest = kind switch
        {
            QuestType.SingleLifeLevels => SingleLifeLevelsQuest.BuildMockQuest(),
            QuestType.Digger => SmallDig(),
            _ => LevelsQuest.BuildMockQuest(),
        };
        quest.state = QuestState.Active;
        QuestManager.Instance.Quests.Add(quest);
        if (int.TryParse(LaunchOptions.Get("--level"), CultureInfo.InvariantCulture, out int level) && level > 1)
        {
            quest.Objective.SetProgress(Math.Min(level - 1, quest.Objective.count));
            LevelsQuestSceneController.ShowAgain(quest);
            game.LastLevelResult = GameManager.LevelResult.Win;
        }

        game.PrepareQuestLevelToStart(quest, isSafetyNetEnabled: true);
    }

    /// <summary>As campaigns have them.</summary>
    private static DiggerQuest SmallDig()
    {
        var quest = DiggerQuest.BuildMockQuest();
        quest.objective = new DiggerObjective(QuestObjectiveType.ExternalLevels, quest.objective.levelNames[..9]) { keyLevels = [1, 4, 7] };
        return quest;
    }
}
