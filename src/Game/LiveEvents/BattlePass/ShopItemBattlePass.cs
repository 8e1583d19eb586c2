using Plumora.Engine;

namespace Plumora.Game.LiveEvents;

/// <summary>The premium pass among the shop's products.</summary>
public sealed partial class ShopItemBattlePass : Component
{
    public const float Height = 545;

    /// <summary>None as long as there is nothing to sell.</summary>
    public static Template? Template => null;
}
