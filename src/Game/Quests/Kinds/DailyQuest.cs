using Plumora.Board;
using Plumora.Game.App;
using Plumora.Game.Player;
using srv;

namespace Plumora.Game.Quests;

/// <summary>Levels to win and pieces to collect, wherever one plays.</summary>
public sealed class DailyQuest() : QuestBase(QuestType.Daily)
{
    public InventoryRewardItem[] rewards = [];
    public QuestObjective[] objectives = [];

    public override bool CalculateIsCompleted() => objectives.Sum(static objective => objective.progress) == objectives.Sum(static objective => objective.count);

    public override float CalculatePercentageCompleted() =>
        objectives.Length == 0 ? 0 : objectives.Average(static objective => objective.count > 0 ? (float)objective.progress / objective.count : 1);

    /// <summary>What it asks for and pays stays as it was told first, and how far it has come only the device knows.</summary>
    public override bool UpdateFromData(QuestData data, long lastHeard = long.MaxValue)
    {
        if (rewards.Length == 0)
            rewards = [new InventoryRewardItem { type = Inventory.ItemTypes.BirdCoin, count = data.rewardAmount }];
        if (objectives.Length == 0)
        {
            objectives = [.. data.objectives.Select(static told => told.type == QuestObjectiveType.CollectItems
                ? new QuestCollectObjective(told.matchables, told.count)
                : (QuestObjective)new QuestClearObjective(told.count))];
        }

        return objectives.Length > 0;
    }

    public override InventoryRewardItem[] GetRewards() => rewards;

    public override IEnumerable<QuestObjective> GetObjectives() => objectives;

    public override bool HandleLevelCompleted(WonLevel win)
    {
        bool hasGained = false;
        if (win.mode == GamePlayMode.Event)
            return hasGained;
        foreach (var objective in objectives)
        {
            if (objective.type == QuestObjectiveType.ClearLevels)
                hasGained |= objective.Gain();
        }

        return hasGained;
    }

    public override bool HandleTileDestroyed(TileObject.Type objType)
    {
        bool hasGained = false;
        foreach (var objective in objectives)
        {
            if (objective is not QuestCollectObjective collecting)
                continue;
            foreach (var wanted in collecting.itemsToCollect)
            {
                if (wanted == objType)
                    hasGained |= objective.Gain();
            }
        }

        return hasGained;
    }
}
