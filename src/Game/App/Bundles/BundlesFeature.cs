using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.App;

/// <summary>Comes last, so that after a login the player's configuration is fetched before the list of rooms.</summary>
public sealed class BundlesFeature : Feature, IHasManagers
{
    int IPlace<IHasManagers>.Number => 60;

    public IEnumerable<Template> Managers => [Template.Of<AssetBundleManager>()];
}
