using Plumora.Engine;

namespace Plumora.Game.Framework;

/// <summary>A content bundle has been loaded.</summary>
public sealed class AssetBundleLoadedEvent
{
    public ILoadedAssetBundle? loadedAssetBundle;
}

public interface ILoadedAssetBundle
{
    AssetBundle? assetBundle { get; }
}
