using Plumora.Game.Services;
using srv;

namespace Plumora.Game.Player;

public sealed partial class GameClient
{
    /// <summary>For testers: what is unlimited ends when it ends on this device, also earlier than the server thought.</summary>
    public void DebugSetUnlimited()
    {
        if (Hatch.Services is { IsLoggedIn: true })
            EnqueueRequest(new RequestSetUnlimited(), WithStatus<PlayerStatusResponse>(static (error, _) => LogFailure(error, "Failed to set the unlimited time: " + error)));
    }
}

internal sealed class RequestSetUnlimited() : PayloadRequest<PlayerStatusResponse>("/dev/unlimited", "DebugSetUnlimited");
