using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.LiveEvents;

public sealed partial class LiveEventsFeature : Feature, IHasManagers
{
    int IPlace<IHasManagers>.Number => 30;

    public IEnumerable<Template> Managers => [Template.Of<MiniEventManager>()];
}
