using Plumora.Engine;

namespace Plumora.Game.App;

public sealed partial class AssetBundleManager
{
    /// <summary>One content bundle that is loaded now.</summary>
    public sealed class LoadedAssetBundle
    {
        public AssetBundle? assetBundle;
    }
}
