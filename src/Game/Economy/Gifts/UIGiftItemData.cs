using Plumora.Engine;

namespace Plumora.Game.Economy;

/// <summary>One thing in a gift box. A count of 0 isn't shown.</summary>
public sealed record UIGiftItemData(Sprite? icon, string text, int count);
