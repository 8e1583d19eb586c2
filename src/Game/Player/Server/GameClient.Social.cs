using srv;

namespace Plumora.Game.Player;

/// <summary>Names, pictures and other networks of the player.</summary>
public sealed partial class GameClient
{
    public void UpdateAvatar(int nameSeed, int imageSeed, Action<GameRequestError, UpdateAvatardResponse?> handler) => SendNow(new RequestUpdateAvatar(nameSeed, imageSeed), handler);

    public void DisconnectFacebook(Action<GameRequestError, FacebookDisconnectedResponse?> handler) => SendNow(new RequestFBDisconnected(), handler);

    public void DisconnectApple(Action<GameRequestError, FacebookDisconnectedResponse?> handler) => SendNow(new RequestAppleDisconnected(), handler);

    public void FacebookProgress(Action<GameRequestError, FacebookProgressResponse?> handler, string playerID) => SendNow(new RequestFBProgress(playerID), handler);
}

internal sealed class RequestFBConnected() : PayloadRequest<FacebookConnectedResponse>("/social/statusfb", "StatusFB");

internal sealed class RequestAppleConnected() : PayloadRequest<FacebookConnectedResponse>("/social/status/apple", "StatusApple");

internal sealed class RequestFBDisconnected() : PayloadRequest<FacebookDisconnectedResponse>("/social/disconnect", "StatusFB");

internal sealed class RequestAppleDisconnected() : PayloadRequest<FacebookDisconnectedResponse>("/social/disconnect/apple", "StatusApple");

internal sealed class RequestFBProgress(string id) : PlainRequest<FacebookProgressResponse>("/social/progress?id=" + Uri.EscapeDataString(id));

public sealed class RequestUpdateAvatar : PlainRequest<UpdateAvatardResponse>
{
    public RequestUpdateAvatar(int nameSeed, int avatarSeed) : base("/social/info", HttpRequestType.POST) =>
        SetPostData(new Seeds { nameSeed = nameSeed, avatarSeed = avatarSeed });

    public sealed class Seeds
    {
        public int nameSeed, avatarSeed;
    }
}
