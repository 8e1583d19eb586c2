using Plumora.Game.Player;
using srv;

namespace Plumora.Game.Economy;

/// <summary>For looking at popups that otherwise wait for the server's gifts.</summary>
internal static class MadeUpGifts
{
    public static ItemBundle Wrap(BundleSource source, params (Inventory.ItemTypes Type, int Count)[] gifts) => new()
    {
        id = "debug", source = source, items = [.. gifts.Select(static gift => new GachaGiftItem { type = gift.Type, count = gift.Count })],
    };
}
