using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Level;

public sealed class LevelFeature : Feature, IHasManagers, IHasScenes
{
    int IPlace<IHasManagers>.Number => 40;

    public IEnumerable<Template> Managers =>
    [
        Template.Of<DynamicLevelMoveCountManager>(), Template.Of<ReliefSystemManager>(), Template.Of<LevelDifficultyManager>(),
    ];

    public IEnumerable<(string Name, Action Build)> Scenes => [(LevelScene.Name, LevelScene.Build)];
}
