/*
 * Puts two buttons on the island that both stay at home: the chests without condition, the mailbox
 * while an inventory exists and has claimable bundles.
 */
using Plumora.Game.Framework;
using Plumora.Game.Island;
using Plumora.Game.Player;

namespace Plumora.Game.Economy;

public sealed class ChestsFeature : Feature, IHasIslandButtons
{
    public IEnumerable<IslandButton> IslandButtons =>
    [
        new(IslandButton.Place.Menu, GachaButton.Template, static () => true) { StaysAtHome = true },
        new(IslandButton.Place.Events, MailboxButton.Template, static () => Inventory.Instance is { HasClaimableBundles: true }) { StaysAtHome = true },
    ];
}
