using Plumora.Game.Framework;

namespace Plumora.Game.Level;

public sealed class LevelFeature : Feature, IHasScenes
{
    public IEnumerable<(string Name, Action Build)> Scenes => [(LevelScene.Name, LevelScene.Build)];
}
