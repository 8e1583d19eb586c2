using Plumora.Game.Framework;

namespace Plumora.Game.Economy;

/// <summary>Sells gems and what comes with them.</summary>
public sealed partial class PopupShop : PopupBase
{
    public void Open(string entryPoint, Action? onPurchaseComplete, Action? onOnlyIAPComplete) { }
}
