using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.App;

public sealed class AppFeature : Feature, IHasManagers
{
    int IPlace<IHasManagers>.Number => 20;

    public IEnumerable<Template> Managers => [Template.Of<GameManager>()];
}
