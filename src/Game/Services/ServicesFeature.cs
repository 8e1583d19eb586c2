using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Services;

public sealed class ServicesFeature : Feature, IHasManagers
{
    int IPlace<IHasManagers>.Number => 10;

    public IEnumerable<Template> Managers =>
    [
        new("Hatch", static made =>
        {
            made.Add<Hatch>();
            made.Add<FBNetwork>();
        }),
        Template.Of<AppleSigninManager>(), Template.Of<SupportManager>(), Template.Of<UserAcquisitionDataManager>(),
    ];
}
