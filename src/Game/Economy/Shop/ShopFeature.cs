using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Player;
using srv;

namespace Plumora.Game.Economy;

public sealed class ShopFeature : Feature, IHasManagers, IHasRecords
{
    /// <summary>They keep what they have received with the player.</summary>
    int IPlace<IHasManagers>.Number => 50;

    public IEnumerable<Template> Managers => [Template.Of<ShopConfig>(), Template.Of<ShopOrderConfig>(), Template.Of<OfferConfig>()];

    public void Load(PlayerRecords player) => player.StepUpOffers.Clear();

    public void TakeOver(PlayerRecords player, PlayerStatusResponse status) => player.StepUpOffers = [.. status.stepUpOfferProgress];
}
