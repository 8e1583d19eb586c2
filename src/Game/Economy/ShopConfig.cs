namespace Plumora.Game.Economy;

/// <summary>What the shop sells.</summary>
public sealed partial class ShopConfig
{
    public sealed partial class IapProductInfo
    {
        public string? productId;
    }
}
