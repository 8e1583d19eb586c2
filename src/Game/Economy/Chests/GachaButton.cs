using Plumora.Engine;

namespace Plumora.Game.Economy;

/// <summary>Opens the chests, and counts the keys for them.</summary>
public sealed partial class GachaButton : Component;
