using Plumora.Engine;

namespace Plumora.Game.Hatchlings;

/// <summary>Goes for a coin or a fruit that nobody else is after.</summary>
public sealed partial class CollectItemsSubTree : Component;
