using Plumora.Game.App;

namespace Plumora.Game.Framework;

/// <summary>A content bundle has been loaded.</summary>
public sealed class AssetBundleLoadedEvent
{
    public AssetBundleManager.LoadedAssetBundle? loadedAssetBundle;
}
