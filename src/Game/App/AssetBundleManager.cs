using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.App;

public sealed partial class AssetBundleManager
{
    /// <summary>One content bundle that is loaded now.</summary>
    public sealed class LoadedAssetBundle : ILoadedAssetBundle
    {
        public AssetBundle? assetBundle { get; set; }
    }
}
