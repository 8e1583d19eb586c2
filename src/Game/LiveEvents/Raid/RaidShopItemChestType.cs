/*
 * Ranks the chests in the raid's shop, counted up from 0.
 */
namespace Plumora.Game.LiveEvents;

public enum RaidShopItemChestType
{
    Rare = 0,
    Epic = 1,
    Legendary = 2,
}
