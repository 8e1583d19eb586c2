using Plumora.Game.Framework;

namespace Plumora.Game.Economy;

/// <summary>Offers something for watching an advert.</summary>
public sealed partial class PopupRewardedInterstitial : PopupBase
{
    /// <summary>One of the two is called.</summary>
    public void Open(Action? onWatch, Action? onClose) => onClose?.Invoke();
}
