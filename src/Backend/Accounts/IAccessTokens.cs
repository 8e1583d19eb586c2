namespace Plumora.Backend.Accounts;

/// <summary>Knows whose a request is.</summary>
public interface IAccessTokens
{
    /// <summary>The player whose token this is; none when it never was one or has expired.</summary>
    string? FindPlayer(string accessToken);
}
