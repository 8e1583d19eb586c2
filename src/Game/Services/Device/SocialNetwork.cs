using Lumet;
using Plumora.Engine;

namespace Plumora.Game.Services;

/// <summary>A pretend social network with a few made-up people on it. Who has signed in stays so until they sign out.</summary>
public sealed class SocialNetwork
{
    public enum LoginOutcome
    {
        Success,
        Cancelled,
        Failed,
    }

    public static SocialNetwork Current => World.Current.Slot<SocialNetwork>();

    public string AppId => "plumora";

    public string GraphApiVersion => "v1.0";

    public bool IsInitialized { get; private set; }

    public bool IsLoggedIn => UserId.Length > 0;

    public string UserId { get; private set; } = "";

    public string UserName { get; private set; } = "";

    /// <summary>Proves to the services who is signed in; empty when nobody is.</summary>
    public string AccessToken { get; private set; } = "";

    /// <summary>The next logins end like a broken connection; for tests and testers.</summary>
    public bool IsBroken { get; set; }

    /// <summary>The network's own dialogs cover the game: false when they come, true when they have gone.</summary>
    public event Action<bool>? VisibilityChanged;

    public void Initialize(Action done) => Application.Post(() =>
    {
        IsInitialized = true;
        done();
    });

    public void ActivateApp()
    {
    }

    public void LogIn(IReadOnlyList<string> permissions, Action<LoginOutcome> answered)
    {
        VisibilityChanged?.Invoke(false);
        Application.Post(() =>
        {
            VisibilityChanged?.Invoke(true);
            answered(LoginOutcome.Failed);
        });
    }

    public void LogOut() => (UserId, UserName, AccessToken) = ("", "", "");
}
