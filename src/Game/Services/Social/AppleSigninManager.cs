using System.Collections;
using Lumet;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.Services;

/// <summary>Links the player to an Apple account and unlinks them again.</summary>
public sealed class AppleSigninManager : SceneSingleton<AppleSigninManager, SingletonPolicyDontDestroy>
{
    private const string Icon = "services/linked";
    private const string CancelCode = "1001";

    private Action<Result>? m_callback;
    private bool m_isLoginInProgress;
    private bool m_isUserChanged;

    public enum State
    {
        LoggedOut = 0,
        LoggingIn = 1,
        LoggedIn = 2,
    }

    public enum Result
    {
        Success = 0,
        Error = 1,
        Canceled = 2,
    }

    public static bool IsSupported => AppleSignIn.Current.IsSupported;

    public State m_state { get; private set; }

    private static PopupGenericError Message => PopupManager.Instance!.GetPopup<PopupGenericError>()!;

    /// <summary>The entry point only travels along. Exactly one result comes back.</summary>
    public void Login(string entryPoint, Action<Result> callback)
    {
        m_isUserChanged = false;
        m_state = State.LoggingIn;
        m_callback = callback;
        Log.Info("Apple sign-in from " + entryPoint);
        AppleSignIn.Current.Login(OnAnswer);
    }

    /// <summary>Answers whether the account is unlinked.</summary>
    public void Disconnect(Action<bool> callback)
    {
        if (Hatch.Services is not { IsAppleConnected: true } services)
        {
            Log.Warning("Not connected to Apple.");
            callback(false);
            return;
        }

        services.StartRoutine(services.RemoveNetwork(NetworkProvider.ProviderSignInWithApple, removed =>
        {
            if (!removed)
            {
                Log.Warning("Remove network failed for Apple");
                callback(false);
                return;
            }

            services.DisconnectApple();
            if (GameClient.Instance is { } client)
                client.DisconnectApple((error, _) => callback(error == GameRequestError.NoError));
            else
                callback(false);
        }));
    }

    public string? GetStoredAppleIdentityToken()
    {
        string stored = World.Tokens.Get("LastAppleAccessToken");
        var services = Hatch.Services!;
        return services.AppleIdentityToken = stored.Length > 0 ? stored : services.AppleIdentityToken;
    }

    public static void ShowWaitPopup() => PopupManager.Instance!.GetPopup<PopupWait>()!.Open(showText: true, showSpinner: false);

    public static void HideWaitPopup() => AccountWelcome.CloseWait();

    protected override void OnFirstRun() => EventManager.ConnectFor(this, Events.UserChanged, () => m_isUserChanged = true);

    private void OnAnswer(AppleSignIn.Answer answer)
    {
        m_state = answer.UserId.Length > 0 ? State.LoggedIn : State.LoggedOut;
        Log.Info($"Apple sign-in response: {answer.State} {answer.UserId}");
        Log.Info("Apple sign-in state: " + m_state);
        if (answer.Error.Contains(CancelCode) && m_state == State.LoggedOut)
        {
            Message.Open("Sign in cancelled, " + answer.Error, "Cancelled", onClose: () => m_callback?.Invoke(Result.Canceled), showCustomerId: true);
            return;
        }

        if (answer.Error.Length > 0)
            Log.Error($"Sign in with Apple failed with state {answer.State}: {answer.Error}");
        if (m_state == State.LoggedIn)
        {
            Log.Info("Logged in! " + answer.UserId);
            Connect(new AppleUser(answer.UserId, answer.IdentityToken, answer.AuthorizationCode));
            return;
        }

        Log.Info("Apple login failed");
        Message.Open("Sign in failed: " + answer.Error, "Error", onClose: () => m_callback?.Invoke(Result.Error), showCustomerId: true);
    }

    private void Connect(AppleUser user)
    {
        var services = Hatch.Services!;
        services.AppleIdentityToken = user.IdentityToken;
        World.Tokens.Set("LastAppleAccessToken", user.IdentityToken);
        World.Settings.SetText("LastAppleUserId", user.UserId);
        World.Settings.Save();
        PopupManager.Instance!.GetPopup<PopupWait>()!.Open(showText: false, showSpinner: true);
        if (!m_isLoginInProgress)
            services.onLogin += LoginCompleted;
        m_isLoginInProgress = true;
        services.ConnetApple(user);
    }

    private void LoginCompleted()
    {
        if (Hatch.Services!.IsConnectingAccount)
            return;
        m_isLoginInProgress = false;
        Hatch.Services!.onLogin -= LoginCompleted;
        if (Hatch.Services!.IsAppleConnected)
        {
            StartRoutine(HandleAppleConnected());
            return;
        }

        HideWaitPopup();
        Message.Open(
            "TID_SAVE_PROGRESS_CONNECT_ERROR_DESCRIPTION", "TID_FB_CONNECT_ERROR_TITLE",
            onClose: () => m_callback?.Invoke(Result.Error), showCustomerId: true);
    }

    private IEnumerator HandleAppleConnected()
    {
        Log.Info("HandleAppleConnected called");
        var welcome = new AccountWelcome();
        GameClient.OnAppleConnected += welcome.OnAnswer;
        try
        {
            yield return welcome.Show(Icon, () => m_isUserChanged);
        }
        finally
        {
            GameClient.OnAppleConnected -= welcome.OnAnswer;
        }

        m_callback?.Invoke(Result.Success);
    }
}
