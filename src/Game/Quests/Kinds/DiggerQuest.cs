using srv;

namespace Plumora.Game.Quests;

/// <summary>Each won level lets the player dig once, for the keys of a chest.</summary>
public sealed class DiggerQuest : CompleteLevelsQuest
{
    public DiggerQuest()
        : base(QuestType.Digger) => objective = new DiggerObjective();

    public DiggerObjective DiggerObjective => (DiggerObjective)objective;

    public override string NameTextId => "TID_DIG_QUEST_TITLE";

    public override string RuleTextId => "TID_DIG_QUEST_EXPLANATION";

    public override int Goal => DiggerObjective.MaxKeysCount();

    public static DiggerQuest BuildMockQuest() =>
        MakeMock(new DiggerQuest(), new DiggerObjective(QuestObjectiveType.ExternalLevels, MockLevels(25)) { keyLevels = [2, 8, 15] });

    /// <summary>Only the server knows what was dug.</summary>
    public override bool UpdateFromData(QuestData data, long lastHeard = long.MaxValue)
    {
        if (!base.UpdateFromData(data, lastHeard))
            return false;
        (DiggerObjective.fieldBits, DiggerObjective.keyLevels) = (data.objectives[0].fieldBits, data.objectives[0].keyLevels);
        return true;
    }

    private protected override QuestCompleteLevelsObjective MakeObjective(QuestObjectiveData told) => new DiggerObjective(told.type, told.levelNames);
}
