using Plumora.Game.Framework;

namespace Plumora.Game.Economy;

/// <summary>In which order the shop shows its products.</summary>
public sealed partial class ShopOrderConfig : SceneSingleton<ShopOrderConfig, SingletonPolicyDontDestroy>
{
    /// <summary>Product ids, the most wanted first.</summary>
    public string[] HighlightedProducts { get; set; } = [];
}
