using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Level;

/// <summary>An event that loses something when a level is given up.</summary>
public interface IAtStake : IPlace<IAtStake>
{
    /// <summary>None while nothing would be lost.</summary>
    Stake? GetStake(LevelNotes notes);

    /// <summary>The level is given up. Whoever shows its loss on a screen of its own goes on from there, and answers that it does.</summary>
    bool ShowLoss(Action goOn) => false;
}

/// <summary>A row of the list of what a player would lose.</summary>
/// <param name="Row">Without one it counts, but isn't seen.</param>
/// <param name="IsCounted">Whether the list is worth opening for it alone.</param>
/// <param name="IsBroken">Bursts before the player's eyes when it is lost.</param>
/// <param name="Figure">Stands above the list instead of the usual birds.</param>
public sealed record Stake(Template? Row, bool IsCounted = true, bool IsBroken = false, Template? Figure = null);
