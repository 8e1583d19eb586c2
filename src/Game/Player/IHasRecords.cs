using Plumora.Game.Framework;
using srv;

namespace Plumora.Game.Player;

/// <summary>Keeps something of the player besides the belongings.</summary>
public interface IHasRecords : IPlace<IHasRecords>
{
    /// <summary>Reads what is stored for the current user, and forgets the one before.</summary>
    void Load();

    /// <summary>Takes over the server's answer. Operations that it hasn't seen are applied again afterwards.</summary>
    void TakeOver(PlayerStatusResponse status);
}
