using Plumora.Engine;
using Plumora.Game.Debug;
using Plumora.Game.Framework;

namespace Plumora.Game.Services;

public sealed class ServicesFeature : Feature, IHasManagers, IHasDebugPages
{
    private const int DebugPageNumber = 30;

    int IPlace<IHasManagers>.Number => 10;

    public IEnumerable<DebugPage> DebugPages =>
        [new DebugPage(DebugPageNumber, "Services", static (panel, page) => new ServicesPage(panel, page).Build())];

    public IEnumerable<Template> Managers =>
    [
        new("Hatch", static made =>
        {
            made.Add<Hatch>();
            made.Add<FBNetwork>();
        }),
        Template.Of<ExceptionsLog>(), Template.Of<AppleSigninManager>(), Template.Of<SupportManager>(), Template.Of<UserAcquisitionDataManager>(),
    ];
}
