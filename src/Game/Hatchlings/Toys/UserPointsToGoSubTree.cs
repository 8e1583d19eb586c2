using Plumora.Engine;

namespace Plumora.Game.Hatchlings;

/// <summary>Comes to where the player's finger rests on the floor.</summary>
public sealed partial class UserPointsToGoSubTree : Component;
