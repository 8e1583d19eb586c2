namespace Plumora.Game.Services;

/// <summary>Who has signed in with Apple just now. Both tokens prove it, so neither is ever logged.</summary>
public sealed record AppleUser(string UserId, string IdentityToken, string AuthorizationCode)
{
    /// <summary>For a login that no Apple sign-in has started.</summary>
    public static readonly AppleUser None = new("", "", "");

    public override string ToString() => UserId;
}
