using Plumora.Game.App;
using Plumora.Game.Framework;
using Plumora.Game.Level;

namespace Plumora.Game.Quests;

public sealed class TrailFeature : Feature, IHasScenes, IAtStake
{
    int IPlace<IAtStake>.Number => 5;

    public IEnumerable<(string Name, Action Build)> Scenes =>
        [.. new[] { LevelsQuestSceneController.SceneName, LevelsQuestSceneController.OneLifeSceneName }.Select(static name => (name, (Action)(() => LevelsQuestSceneController.Build(name))))];

    /// <summary>A row on one life goes with the level. While that is played, the quest itself counts as begun anew.</summary>
    public Stake? GetStake(LevelNotes notes) =>
        GameManager.Instance is { Road.IsLostWithLevel: true, CurrentQuest: { } quest } && quest.GetLastPlayedLevelIndex() is > 0 and var won
            ? new Stake(PopupOutOfTurns.MakeRow("Row", "icons/quest_single_life_levels", won)) : null;
}
