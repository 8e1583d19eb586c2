using System.Text.Json.Serialization;

namespace Lumet;

public enum Refusal
{
    None,
    NoNetwork,
    Invalid,

    /// <summary>The access token is missing, unknown or expired.</summary>
    BadToken,
    Forbidden,
    NotFound,
    Deleted,
    Banned,

    /// <summary>The external account belongs to another player.</summary>
    Conflict,

    /// <summary>This player already has another account of that network.</summary>
    DuplicateNetwork,
    Disposed,
    Other,
}

/// <summary>
/// What the server said: a value, or why there is none. It always names the refusal. Others who answer in its place, as a gateway does
/// while it is away, may speak JSON too, and theirs must not pass for a reply.
/// </summary>
[method: JsonConstructor]
public sealed record Reply<T>([property: JsonRequired] Refusal Refusal, string Message, T? Value = default)
{
    public Reply(T value) : this(Refusal.None, "", value)
    {
    }
}
