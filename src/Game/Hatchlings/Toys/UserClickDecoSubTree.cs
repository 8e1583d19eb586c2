using Plumora.Engine;

namespace Plumora.Game.Hatchlings;

/// <summary>Walks to the decoration that the player tapped, and does there what can be done.</summary>
public sealed partial class UserClickDecoSubTree : Component;
