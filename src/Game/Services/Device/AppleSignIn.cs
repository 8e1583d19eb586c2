using Lumet;
using Plumora.Engine;

namespace Plumora.Game.Services;

/// <summary>A pretend sign-in with the made-up people of the social network. Only testers can switch it on.</summary>
public sealed class AppleSignIn
{
    private const string CancelledError = "1001", FailedError = "1000";

    public enum CredentialState
    {
        Revoked = 0,
        Authorized = 1,
        NotFound = 2,
    }

    public static AppleSignIn Current => World.Current.Slot<AppleSignIn>();

    public bool IsSupported => ServicesSwitches.Current.HasAppleSignIn;

    /// <summary>Logins end like a broken connection; for tests and testers.</summary>
    public bool IsBroken { get; set; }

    /// <summary>The error holds "1001" when the player thought better of it.</summary>
    public void Login(Action<Answer> answered)
    {
        ArgumentNullException.ThrowIfNull(answered);
        if (IsBroken || !IsSupported)
        {
            Application.Post(() => answered(Refuse(FailedError)));
            return;
        }

        VornSDK.Dialogs.AskAccount(NetworkProvider.ProviderSignInWithApple, SocialAccount.All, account => Application.Post(() =>
            answered(account == null ? Refuse(CancelledError) : Accept(account))));
    }

    private static Answer Refuse(string error) => new(CredentialState.NotFound, "", "", "", error);

    private static Answer Accept(SocialAccount account) => new(
        CredentialState.Authorized, account.Id, account.SignIn(NetworkProvider.ProviderSignInWithApple, VornSDK.HomeClientSecret),
        Guid.NewGuid().ToString("N"), "");

    public sealed record Answer(CredentialState State, string UserId, string IdentityToken, string AuthorizationCode, string Error)
    {
        /// <summary>The proofs stay out of every log.</summary>
        public override string ToString() => $"{State} {UserId} {Error}";
    }
}
