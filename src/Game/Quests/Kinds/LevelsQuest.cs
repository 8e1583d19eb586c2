namespace Plumora.Game.Quests;

/// <summary>A trail of levels.</summary>
public sealed class LevelsQuest() : CompleteLevelsQuest(QuestType.Levels)
{
    public static LevelsQuest BuildMockQuest() => MakeMock(new LevelsQuest(), new QuestCompleteLevelsObjective(QuestObjectiveType.ExternalLevels, MockLevels(8)));
}
