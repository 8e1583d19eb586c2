using Plumora.Game.Framework;

namespace Plumora.Game.Quests;

public sealed class TrailFeature : Feature, IHasScenes
{
    public IEnumerable<(string Name, Action Build)> Scenes =>
        [.. new[] { LevelsQuestSceneController.SceneName, LevelsQuestSceneController.OneLifeSceneName }.Select(static name => (name, (Action)(() => LevelsQuestSceneController.Build(name))))];
}
