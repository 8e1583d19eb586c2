namespace Plumora.Game.Framework;

/// <summary>
/// Adds to what every event tells of the player, each part at its turn. It is asked for every event: whoever doesn't exist yet, or
/// doesn't run, leaves its keys out.
/// </summary>
public interface IHasPlayerState : IPlace<IHasPlayerState>
{
    IEnumerable<(int Turn, Action<Dictionary<string, string>> Tell)> PlayerState { get; }
}
