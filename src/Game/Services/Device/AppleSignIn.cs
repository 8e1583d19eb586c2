using Lumet;
using Plumora.Engine;

namespace Plumora.Game.Services;

/// <summary>A pretend sign-in with the made-up people of the social network. Only testers can switch it on.</summary>
public sealed class AppleSignIn
{
    public enum CredentialState
    {
        Revoked = 0,
        Authorized = 1,
        NotFound = 2,
    }

    public static AppleSignIn Current => World.Current.Slot<AppleSignIn>();

    public bool IsSupported => ServicesSwitches.Current.HasAppleSignIn;

    /// <summary>The next logins end like a broken connection; for tests and testers.</summary>
    public bool IsBroken { get; set; }

    /// <summary>The error holds "1001" when the player thought better of it.</summary>
    public void Login(Action<Answer> answered) => Application.Post(() => answered(new Answer(CredentialState.NotFound, "", "", "", "1000")));

    public sealed record Answer(CredentialState State, string UserId, string IdentityToken, string AuthorizationCode, string Error);
}
