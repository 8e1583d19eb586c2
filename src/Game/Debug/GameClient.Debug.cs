using srv;

namespace Plumora.Game.Player;

public sealed partial class GameClient
{
    /// <summary>For testers: what is unlimited ends when it ends on this device, also earlier than the server thought.</summary>
    public void DebugSetUnlimited() => EnqueueWhenLoggedIn<PlayerStatusResponse>(static () => new RequestSetUnlimited(), static (error, _) =>
    {
        if (error != GameRequestError.NoError)
            LogError(error, "Failed to set the unlimited time: " + error);
    });
}

internal sealed class RequestSetUnlimited() : PayloadRequest<PlayerStatusResponse>("/dev/unlimited", "DebugSetUnlimited");
