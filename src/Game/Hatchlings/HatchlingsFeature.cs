using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Hatchlings;

public sealed class HatchlingsFeature : Feature, IHasManagers, IHasScenes
{
    int IPlace<IHasManagers>.Number => 30;

    public IEnumerable<(string Name, Action Build)> Scenes => [(ToyExhibit.SceneName, ToyExhibit.Build)];

    public IEnumerable<Template> Managers => [Template.Of<IslandData>(), Template.Of<HatchlingThumbnailCache>()];
}
