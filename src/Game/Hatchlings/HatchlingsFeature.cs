using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Island;

namespace Plumora.Game.Hatchlings;

public sealed class HatchlingsFeature : Feature, IHasManagers, IHasScenes, IHasRoomToys
{
    int IPlace<IHasManagers>.Number => 30;

    public IEnumerable<(string Kind, Action<SceneObject, RoomToy> Build)> RoomToys => ToyMaker.Kinds;

    public IEnumerable<Template> Managers => [Template.Of<IslandData>(), Template.Of<HatchlingThumbnailCache>()];

    public IEnumerable<(string Name, Action Build)> Scenes => [(HatchlingsExhibit.SceneName, HatchlingsExhibit.Build)];
}
