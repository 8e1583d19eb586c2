using Plumora.Game.Framework;

namespace Plumora.Game.Economy;

/// <summary>A chain of offers, one step after the other.</summary>
public sealed partial class PopupStepUpOffer : PopupBase
{
    public void Open(OfferConfig.OfferData chain, Action? onClosed) => onClosed?.Invoke();
}
