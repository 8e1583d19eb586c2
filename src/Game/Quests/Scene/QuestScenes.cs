using Plumora.Game.App;
using ThemeType = Plumora.Game.App.QuestRoomData.ThemeType;

namespace Plumora.Game.Quests;

/// <summary>The scenes in which quests are played, in the looks of the campaigns: by day, over the reef, and in the evening.</summary>
public static class QuestScenes
{
    private const string LevelUi = "Ingame/IngameUI_Default";

    public static QuestRoomData[] All { get; } =
    [
        Make(QuestType.Levels, LevelsQuestSceneController.SceneName, "TID_COMPLETE_LEVELS_QUEST_TITLE"),
        Make(QuestType.SingleLifeLevels, LevelsQuestSceneController.OneLifeSceneName, "TID_SINGLE_LIFE_QUEST_TITLE"),
        Make(QuestType.Digger, DigQuestSceneController.SceneName, "TID_DIG_QUEST_TITLE"),
    ];

    private static QuestRoomData Make(QuestType kind, string scene, string name) => new(kind, scene, LevelUi,
    [
        new(ThemeType.Default, "shores/2_lagoon", "quests/lagoon", name, scene),
        new(ThemeType.Season, "shores/quests/reef", "quests/reef", name, scene),
        new(ThemeType.OffSeasonHatchling, "shores/4_lanterns", "quests/evening", name, scene),
    ]);
}
