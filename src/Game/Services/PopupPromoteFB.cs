using Plumora.Game.Framework;

namespace Plumora.Game.Services;

/// <summary>Invites the player to connect a social account.</summary>
public sealed partial class PopupPromoteFB : PopupBase
{
    public static bool ShouldOpenOnPurchase() => false;
}
