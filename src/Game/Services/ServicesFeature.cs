using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Services;

public sealed class ServicesFeature : Feature, IHasManagers, IHasPopupCompanions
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

    public IEnumerable<IPopupCompanion> MakeCompanions(PopupManager manager) => [SettingsGear.AddTo(manager)];
}
