using Plumora.Game.Framework;

namespace Plumora.Game.Quests;

public sealed class DigFeature : Feature, IHasScenes
{
    public IEnumerable<(string Name, Action Build)> Scenes => [(DigQuestSceneController.SceneName, DigQuestSceneController.Build)];
}
