using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Services;

public sealed class ServicesFeature : Feature, IHasManagers
{
    int IPlace<IHasManagers>.Number => 10;

    public IEnumerable<Template> Managers => [Template.Of<Hatch>()];
}
