using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Competitions;

public sealed partial class CompetitionsFeature : Feature, IHasManagers
{
    int IPlace<IHasManagers>.Number => 30;

    public IEnumerable<Template> Managers => [Template.Of<LeagueCycleManager>(), Template.Of<PeakLeagueManager>()];
}
