namespace Plumora.Engine;

/// <summary>How an exchange with a web server ended. The bytes are as they came: whoever asked for gzip unpacks it.</summary>
public sealed class WebAnswer
{
    /// <summary>The header under which the status line stands, such as "HTTP/1.1 200 OK".</summary>
    public const string StatusHeader = "STATUS";

    private WebAnswer(string? error) => Error = error;

    /// <summary>What the server said. From 400 on its status code and reason are the error.</summary>
    public WebAnswer(int status, string reason, byte[] bytes, string version = "1.1")
        : this(status >= 400 ? $"{status} {reason}" : null)
    {
        Status = status;
        Bytes = bytes;
        Headers[StatusHeader] = $"HTTP/{version} {status} {reason}";
    }

    /// <summary>0 when no server answered.</summary>
    public int Status { get; }

    /// <summary>Found without regard to case; several of one name are joined by commas.</summary>
    public Dictionary<string, string> Headers { get; } = new(StringComparer.OrdinalIgnoreCase);

    public byte[] Bytes { get; } = [];

    /// <summary>None after a success.</summary>
    public string? Error { get; }

    /// <summary>No server answered: it can't be reached, or the connection broke.</summary>
    public static WebAnswer Failed(string error) => new(error);
}
