namespace Plumora.Game.Debug;

/// <summary>What an animation has to raise, since something in the game waits for it.</summary>
public sealed record AnimationEventData(string animation, string animationEvent);
