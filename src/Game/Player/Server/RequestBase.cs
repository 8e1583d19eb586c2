using System.Text;
using System.Text.Json;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Player;

public enum HttpRequestType
{
    GET = 0,
    POST = 1,
}

/// <summary>A request to the game's server, and what came of it.</summary>
public abstract class RequestBase
{
    public virtual string Url { get; set; } = "";

    public byte[]? PostData { get; set; }

    public HttpRequestType Type { get; protected set; }

    public ResponseBase? Response { get; protected set; }

    public GameRequestError ErrorCode { get; private set; }

    public string? HttpError { get; private set; }

    /// <summary>What the server wrote when it refused.</summary>
    internal string Refusal { get; set; } = "";

    public int RetryCount { get; set; }

    /// <summary>Whose belongings the request speaks of; none when it speaks of nobody's.</summary>
    internal virtual string? UserId => null;

    /// <summary>Sent once more when no answer comes.</summary>
    internal virtual bool IsClaim => false;

    /// <summary>Operations that it carries.</summary>
    internal virtual IReadOnlySet<string> OperationIds { get; } = new HashSet<string>();

    public abstract void HandleRequestComplete(string answer);

    public void HandleRequestFailed(string error, GameRequestError code)
    {
        HttpError = error;
        ErrorCode = code;
    }

    /// <summary>The build and the time go along with whatever is told.</summary>
    public void SetPostData(object payload, JsonSerializerOptions? form = null)
    {
        string text = JsonSerializer.Serialize(payload, payload.GetType(), form ?? Records.Plain);
        long seconds = World.Current.Time.Provider.GetUtcNow().ToUnixTimeSeconds();
        PostData = Encoding.UTF8.GetBytes($"{text[..^1]},\"clientVersion\":\"{BuildConfig.BuildVersion}\", \"clientTimeUTC\":{seconds * 1000}}}");
    }
}
