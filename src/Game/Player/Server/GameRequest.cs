using System.Text.Json;
using Plumora.Game.Services;

namespace Plumora.Game.Player;

/// <summary>A request whose answer is of this kind.</summary>
public class GameRequest<TResponse> : RequestBase where TResponse : ResponseBase
{
    protected int _apiVersion = 2;

    /// <summary>The path with its query.</summary>
    public string UrlWithoutToken { get; protected init; } = "";

    /// <summary>Set while the request runs.</summary>
    public Action<GameRequestError, TResponse?>? Handler { get; set; }

    /// <summary>Made when the request is sent, with the access token of that moment.</summary>
    public override string Url => $"{GameClient.GameServerUrl}/api/v{_apiVersion}{UrlWithoutToken}{(UrlWithoutToken.Contains('?') ? '&' : '?')}accessToken={Hatch.Services?.GetAccesToken()}";

    public TResponse? GetResponse() => Response as TResponse;

    public override void HandleRequestComplete(string answer)
    {
        Response = JsonSerializer.Deserialize<TResponse>(answer, Records.Plain);
        if (!string.IsNullOrEmpty(Response?.errorMsg))
            Log.Info("REQUEST ERROR: " + Response.errorMsg);
    }
}

/// <summary>Only asks: everything stands in the address.</summary>
public class PlainRequest<TResponse> : GameRequest<TResponse> where TResponse : ResponseBase
{
    protected PlainRequest(string url, HttpRequestType type = HttpRequestType.GET)
    {
        UrlWithoutToken = url;
        Type = type;
        _apiVersion = 4;
    }

    protected static string OwnId => Uri.EscapeDataString(Hatch.Services?.GetAccountId() ?? "");
}

/// <summary>Also tells what the player has done since the server answered last.</summary>
public class PayloadRequest<TResponse> : GameRequest<TResponse> where TResponse : ResponseBase
{
    private readonly HashSet<string> m_invOpIds = [];
    private readonly string m_userId;

    protected PayloadRequest(string url, string reason, int version = 4, RequestPlayerStatus.RequestData? data = null)
    {
        UrlWithoutToken = url;
        Type = HttpRequestType.POST;
        _apiVersion = version;
        data ??= new RequestPlayerStatus.RequestData();
        RequestPlayerStatus.PrepareRequestData(data, m_invOpIds, reason);
        m_userId = data.userId;
        SetPostData(data, Records.Sent);
    }

    internal override string? UserId => m_userId;

    internal override IReadOnlySet<string> OperationIds => m_invOpIds;

    public override void HandleRequestComplete(string answer)
    {
        base.HandleRequestComplete(answer);
        if (Response is not srv.PlayerStatusResponse status)
            return;
        status.inventoryOpIds = m_invOpIds;
        // Somebody else who answers in the server's place may speak JSON too, but knows no player.
        if (status.inventoryList == null)
            Response = null;
    }
}

/// <summary>Asks for what was won. However often it arrives, the server gives it once, and the same answer each time.</summary>
public class ClaimRequest<TResponse>(string url, string reason, RequestPlayerStatus.RequestData? data = null)
    : PayloadRequest<TResponse>(url, reason, data: data) where TResponse : srv.PlayerStatusResponse
{
    internal override bool IsClaim => true;
}
