using System.Collections;
using Lumet;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.Services;

/// <summary>How an account of another network becomes a way to this player, or this device a way to the account's player.</summary>
public sealed partial class HatchServices
{
    /// <summary>What came of the question which progress to go on with.</summary>
    private const int OwnProgress = 0, AccountProgress = 1, NobodyElse = -1, SearchFailed = -2;

    private const string KeyLastFBAccessToken = "LastFBAccessToken";
    private const string KeyLastFBUserId = "LastFBUserId";
    private const string KeyLastAppleAccessToken = "LastAppleAccessToken";
    private const string KeyLastAppleUserId = "LastAppleUserId";
    private const string KeyFacebookConnectedFirstTime = "FacebookConnectedFirstTime";

    private bool m_isFBUserLoggedIn;
    private string m_fbAT = "";
    private string? m_appleIdentityToken;

    public string FBUserId { get; private set; } = "";

    /// <summary>The social account is linked to the player of this session.</summary>
    public bool IsFBConnected { get; private set; }

    public bool IsAppleConnected { get; private set; }

    public string? AppleIdentityToken
    {
        get => m_appleIdentityToken;
        set
        {
            m_appleIdentityToken = value;
            if (value == null)
                IsAppleConnected = false;
        }
    }

    public string AppleUserId => IsAppleConnected ? World.Settings.GetText(KeyLastAppleUserId) : "";

    /// <summary>By which the player's picture of the social network is shown.</summary>
    public string LastFBUserId => IsFBConnected ? World.Settings.GetText(KeyLastFBUserId) : "";

    public bool HasSavedFBAccessToken => World.Tokens.Get(KeyLastFBAccessToken).Length > 0;

    public bool HasSavedFBorAppleAccessToken =>
        HasSavedFBAccessToken || IsAppleConnected || World.Settings.GetText(KeyLastAppleUserId).Length > 0;

    /// <summary>Forgets the social account on this device; the services are told by whoever calls.</summary>
    public void DisconnectFB()
    {
        IsFBConnected = false;
        m_isFBUserLoggedIn = false;
        FBUserId = m_fbAT = "";
        SocialNetwork.Current.LogOut();
        ForgetFacebook();
    }

    public void DisconnectApple()
    {
        AppleIdentityToken = null;
        World.Tokens.Set(KeyLastAppleAccessToken, null);
        World.Settings.SetText(KeyLastAppleUserId, "");
        World.Settings.Save();
    }

    /// <summary>For testers.</summary>
    public void RemoveFB() => Session?.GetCurrentPlayer().RemoveNetwork(
        Hatch.NetworkProvider, static () => { }, static code => Log.Error("Failed to remove network " + code));

    /// <summary>Answers whether the player has left the network.</summary>
    public IEnumerator RemoveNetwork(NetworkProvider network, Action<bool> done)
    {
        Log.Info("Removing network: " + network);
        var answer = new Answer<Lumet.Player.ErrorCode>();
        if (Session is { } session)
            session.GetCurrentPlayer().RemoveNetwork(network, answer.Succeed, answer.Fail);
        else
            answer.Fail(Lumet.Player.ErrorCode.ErrorNetworkFailure);
        yield return answer;
        if (answer.IsSuccess)
        {
            Log.Info("Removed network");
            if (network == NetworkProvider.ProviderSignInWithApple)
                IsAppleConnected = false;
            done(true);
            yield break;
        }

        if (answer.Error == Lumet.Player.ErrorCode.ErrorNetworkFailure)
            PopupManager.Instance?.GetPopup<PopupGenericError>()?.Open("Error while removing network", "Error", showCustomerId: true);
        else
            Log.Error("Failed to remove network " + answer.Error);
        done(Session != null && !HasNetwork(network));
    }

    private IEnumerator LoginFB(bool force)
    {
        m_isFBUserLoggedIn = false;
        string stored = World.Tokens.Get(KeyLastFBAccessToken);
        if (stored.Length == 0 && !force)
        {
            yield return null;
            yield break;
        }

        if (Hatch.Instance?.Get<FBNetwork>() is { } network)
            yield return Step(network.Login(stored));
        var social = SocialNetwork.Current;
        FBUserId = social.IsLoggedIn ? social.UserId : "";
        m_fbAT = social.IsLoggedIn ? social.AccessToken : "";
        m_isFBUserLoggedIn = FBUserId.Length > 0;
        yield return null;
    }

    private IEnumerator Link(LoginRun run)
    {
        bool isFacebook = run.Provider == NetworkProvider.ProviderFacebook;
        string userId = isFacebook ? FBUserId : run.AppleUser.UserId;
        if (Session!.GetCurrentPlayer().GetNetworks().TryGetValue(run.Provider, out string? linked) && linked == userId)
        {
            SetConnected(run.Provider);
            yield break;
        }

        if ((isFacebook ? m_fbAT : run.AppleUser.IdentityToken).Length == 0)
        {
            Log.Error("No credentials!");
            yield break;
        }

        var credentials = isFacebook
            ? FacebookNetworkCredentialsBuilder.Create(m_fbAT)
            : SignInWithAppleNetworkCredentialsBuilder.Create(run.AppleUser.IdentityToken, run.AppleUser.AuthorizationCode);
        Log.Warning("FB UserID: " + FBUserId);
        int selected = SearchFailed;
        yield return CheckForExistingProgress(credentials, value => selected = value);
        switch (selected)
        {
            case SearchFailed:
                if (SocialNetwork.Current.IsLoggedIn)
                    DisconnectFB();
                break;
            case OwnProgress:
                yield return TakeAccountOver(credentials);
                break;
            case AccountProgress:
                yield return GoToAccount(credentials);
                break;
            default:
                yield return AddAccount(credentials);
                break;
        }

        // The next try must not take the same account without asking.
        if (isFacebook && run.IsConnecting && !IsFBConnected)
            DisconnectFB();
    }

    /// <summary>The account leaves whoever had it and comes to this player.</summary>
    private IEnumerator TakeAccountOver(NetworkCredentials credentials)
    {
        var answer = new Answer<Lumet.Player.ErrorCode>();
        Session!.GetCurrentPlayer().AddNetwork(credentials, true, answer.Succeed, answer.Fail);
        yield return answer;
        if (answer.IsSuccess)
        {
            SetConnected(credentials.GetNetworkProvider());
            UserLoginStatus = UserLoginStatuses.UpgradedUser;
            Log.Info("Upgrade User");
            GameAnalytics.LogFacebookRegistration();
            yield break;
        }

        if (answer.Error == Lumet.Player.ErrorCode.ErrorConflict)
            Log.Warning("CONFLICT!");
        else if (answer.Error == Lumet.Player.ErrorCode.ErrorNotFound)
            Log.Warning("PLAYER NOT FOUND");
        else
            Log.Error("Player.AddNetwork failed with error: " + answer.Error);
    }

    /// <summary>The device goes on as the player whom the account belongs to.</summary>
    private IEnumerator GoToAccount(NetworkCredentials credentials)
    {
        Init();
        var answer = new Answer<Session.ErrorCode>();
        Session!.Login(credentials, answer.Succeed, answer.Fail);
        yield return answer;
        if (!answer.IsSuccess)
        {
            Log.Error("Session.Login failed with error: " + answer.Error);
            yield break;
        }

        Enter(UserLoginStatuses.SwitchedUser);
        SetConnected(credentials.GetNetworkProvider());
    }

    private IEnumerator AddAccount(NetworkCredentials credentials)
    {
        var answer = new Answer<Lumet.Player.ErrorCode>();
        Session!.GetCurrentPlayer().AddNetwork(credentials, false, answer.Succeed, answer.Fail);
        yield return answer;
        if (answer.IsSuccess)
        {
            SetConnected(credentials.GetNetworkProvider());
            yield break;
        }

        if (answer.Error != Lumet.Player.ErrorCode.ErrorNotFound)
        {
            Log.Warning("Player.AddNetwork failed with error: " + answer.Error);
            yield break;
        }

        // The services have forgotten the player of this device.
        Init();
        yield return RegisterPlayer();
        if (!IsLoggedIn)
            yield break;
        answer = new Answer<Lumet.Player.ErrorCode>();
        Session!.GetCurrentPlayer().AddNetwork(credentials, false, answer.Succeed, answer.Fail);
        yield return answer;
        if (!answer.IsSuccess)
            yield break;
        SetConnected(credentials.GetNetworkProvider());
        Log.Info("New User");
        GameAnalytics.LogFacebookRegistration();
    }

    private IEnumerator CheckForExistingProgress(NetworkCredentials credentials, Action<int> callback)
    {
        Log.Warning($"Check: {credentials.GetNetworkProvider()} {credentials.GetNetworkName()}");
        int ownLevel = GameManager.Instance?.m_currentLevelIndex ?? 0;
        int ownGems = Inventory.Instance?.GetHardCoins() ?? 0;
        string? playerId = null;
        var search = new Answer<Session.ErrorCode>();
        Session!.FindPlayer(credentials, found =>
        {
            playerId = found;
            search.Succeed();
        }, search.Fail);
        yield return search;
        if (!search.IsSuccess)
        {
            Log.Error("Error while searching for player: " + search.Error);
            callback(SearchFailed);
            yield break;
        }

        if (string.IsNullOrEmpty(playerId) || GameClient.Instance is not { } client)
        {
            callback(NobodyElse);
            yield break;
        }

        srv.FacebookProgressResponse? progress = null;
        var request = new Answer<GameRequestError>();
        client.FacebookProgress((error, response) =>
        {
            progress = response;
            if (error == GameRequestError.NoError && response != null)
                request.Succeed();
            else
                request.Fail(error);
        }, playerId);
        yield return request;
        if (progress == null || !request.IsSuccess)
        {
            Log.Error("Error retrieving player progress! " + request.Error);
            callback(NobodyElse);
            yield break;
        }

        Log.Warning($"{progress.level} {progress.currency}");
        int? selected = null;
        yield return Question.Ask<PopupFBSelectProgress>(
            popup => popup.Open(ownLevel, ownGems, progress.level, progress.currency, value => selected = value), () => selected != null);
        Log.Warning("Player selected progress: " + selected);
        callback(selected ?? SearchFailed);
    }

    private void SetConnected(NetworkProvider provider)
    {
        if (provider == NetworkProvider.ProviderSignInWithApple)
            IsAppleConnected = true;
        else
            IsFBConnected = true;
    }

    private bool HasNetwork(NetworkProvider network) => Session!.GetCurrentPlayer().GetNetworks().ContainsKey(network);

    private void StoreAccounts(AppleUser appleUser)
    {
        if (IsFBConnected)
        {
            World.Tokens.Set(KeyLastFBAccessToken, m_fbAT);
            World.Settings.SetText(KeyLastFBUserId, FBUserId);
        }

        // A login that didn't begin with Apple's sign-in brings no record, and the stored one still counts.
        if (IsAppleConnected && appleUser.UserId.Length > 0)
        {
            World.Tokens.Set(KeyLastAppleAccessToken, appleUser.IdentityToken);
            World.Settings.SetText(KeyLastAppleUserId, appleUser.UserId);
        }

        World.Settings.Save();
    }

    private void ForgetFacebook()
    {
        World.Tokens.Set(KeyLastFBAccessToken, null);
        World.Settings.SetText(KeyLastFBUserId, "");
        World.Settings.Save();
    }

    private void TellFirstConnect()
    {
        if (!IsFBConnected || World.Settings.GetInt(KeyFacebookConnectedFirstTime) != 0)
            return;
        GameAnalytics.SocialSignup(FBUserId);
        World.Settings.SetInt(KeyFacebookConnectedFirstTime, 1);
        World.Settings.Save();
    }
}
