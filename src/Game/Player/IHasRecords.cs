using Plumora.Game.Framework;
using srv;

namespace Plumora.Game.Player;

/// <summary>
/// Keeps something of the player besides the items: in a member that it adds to <see cref="PlayerRecords"/>, where operations find it.
/// </summary>
public interface IHasRecords : IPlace<IHasRecords>
{
    /// <summary>Reads what is stored for the current user, and forgets the one before.</summary>
    void Load(PlayerRecords player);

    /// <summary>Stores it, together with the items and the operations that wait for the server.</summary>
    void Save(PlayerRecords player)
    {
    }

    /// <summary>
    /// Puts the server's answer in the place of what was here, and does nothing else: this also runs where there is no game, and
    /// operations that the answer doesn't know yet are applied again afterwards.
    /// </summary>
    void TakeOver(PlayerRecords player, PlayerStatusResponse status);

    /// <summary>The way back: fills in what a server must be told that has lost the player.</summary>
    void Tell(PlayerRecords player, PlayerStatusResponse known)
    {
    }

    /// <summary>The game has taken an answer over, all of it. Now is the time for events and new operations.</summary>
    void Follow(PlayerRecords player)
    {
    }
}
