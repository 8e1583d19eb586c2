namespace Plumora.Game.Quests;

public class QuestCompleteLevelsObjective : QuestObjective
{
    public string[] levelNames = [];

    public QuestCompleteLevelsObjective()
    {
    }

    public QuestCompleteLevelsObjective(QuestObjectiveType type, string[] levelNames)
        : base(type, levelNames.Length) => this.levelNames = levelNames;

    private protected override int Goal => levelNames.Length;

    /// <summary>Nothing changes by a progress that can't be.</summary>
    public void SetProgress(int newProgress)
    {
        if (newProgress >= 0 && newProgress <= count)
            Set(newProgress);
    }
}
