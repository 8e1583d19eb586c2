using System.Globalization;
using Lumet;
using Plumora.Engine;

namespace Plumora.Game.Services;

/// <summary>A pretend social network with a few made-up people on it. Whoever has signed in stays so until they sign out.</summary>
public sealed class SocialNetwork
{
    private const string FileName = "social.json";

    private SocialAccount? m_account = ServicesFile.Read<SocialAccount>(FileName);

    public enum LoginOutcome
    {
        Success,
        Cancelled,
        Failed,
    }

    /// <summary>
    /// A window of the network covers the game: false when it comes, true when it has gone. Here its only dialog belongs to the game,
    /// so this is told by tests alone.
    /// </summary>
    public event Action<bool>? VisibilityChanged;

    public static SocialNetwork Current => World.Current.Slot<SocialNetwork>();

    public string AppId => "plumora";

    public string GraphApiVersion => "v1.0";

    public bool IsInitialized { get; private set; }

    public bool IsLoggedIn => m_account != null;

    public string UserId => m_account?.Id ?? "";

    /// <summary>Proves to the services who is signed in; empty when nobody is.</summary>
    public string AccessToken => m_account?.SignIn(NetworkProvider.ProviderFacebook, VornSDK.HomeClientSecret) ?? "";

    /// <summary>Logins end like a broken connection; for tests and testers.</summary>
    public bool IsBroken { get; set; }

    public void Initialize(Action done) => Application.Post(() =>
    {
        IsInitialized = true;
        done();
    });

    public void ActivateApp() => EventLog.Current.Add("social_activate_app", new Dictionary<string, string>());

    public void LogAppEvent(string name, float? valueToSum, IReadOnlyDictionary<string, string> parameters)
    {
        var values = new Dictionary<string, string>(parameters);
        if (valueToSum is { } value)
            values["_valueToSum"] = value.ToString(CultureInfo.InvariantCulture);
        EventLog.Current.Add(name, values);
    }

    public void LogIn(IReadOnlyList<string> permissions, Action<LoginOutcome> answered)
    {
        ArgumentNullException.ThrowIfNull(answered);
        if (IsBroken)
        {
            Application.Post(() => answered(LoginOutcome.Failed));
            return;
        }

        VornSDK.Dialogs.AskAccount(NetworkProvider.ProviderFacebook, SocialAccount.All, account => Application.Post(() =>
        {
            if (account != null)
                Keep(account);
            answered(account != null ? LoginOutcome.Success : LoginOutcome.Cancelled);
        }));
    }

    public void TellVisibility(bool isGameShown) => Application.Post(() => VisibilityChanged?.Invoke(isGameShown));

    public void LogOut() => Keep(null);

    private void Keep(SocialAccount? account)
    {
        m_account = account;
        ServicesFile.Write(FileName, account);
    }
}
