using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Hatchlings;

public sealed class HatchlingsFeature : Feature, IHasManagers
{
    int IPlace<IHasManagers>.Number => 30;

    public IEnumerable<Template> Managers => [Template.Of<IslandData>(), Template.Of<HatchlingThumbnailCache>()];
}
