using Plumora.Game.Services;
using srv;

namespace Plumora.Game.Player;

public sealed partial class GameClient
{
    public void PlayerReset() => PlayerReset(static (error, _) =>
    {
        if (error != GameRequestError.NoError)
            LogError(error, "Failed to PlayerReset err: " + error);
    });

    /// <summary>For testers: the player starts over. Does nothing, and answers nothing, while nobody is logged in.</summary>
    public void PlayerReset(Action<GameRequestError, PlayerResetResponse?> handler)
    {
        if (Hatch.Services is { IsLoggedIn: true })
            EnqueueRequest(new RequestPlayerReset(), handler);
    }

    /// <summary>Where nobody is logged in the handler hears of it at once.</summary>
    private void EnqueueWhenLoggedIn<T>(Func<GameRequest<T>> make, Action<GameRequestError, T?> handler) where T : PlayerStatusResponse
    {
        if (Hatch.Services is { IsLoggedIn: true })
            EnqueueRequest(make(), WithStatus(handler));
        else
            handler(GameRequestError.NotLoggedInError, null);
    }
}

internal sealed class RequestPlayerReset() : PlainRequest<PlayerResetResponse>($"/players/reset?id={OwnId}", HttpRequestType.POST);
