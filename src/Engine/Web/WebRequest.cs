namespace Plumora.Engine;

/// <summary>What to ask of a web server: with a body it is a POST, without one a GET.</summary>
public sealed class WebRequest(string url, byte[]? body = null)
{
    public string Url { get; } = url;
    public byte[]? Body { get; } = body;

    /// <summary>Sent in the order in which they were added. Names count without regard to case.</summary>
    public Dictionary<string, string> Headers { get; } = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>Real seconds until a missing answer counts as an error.</summary>
    public float TimeLimit { get; init; } = 60;
}
