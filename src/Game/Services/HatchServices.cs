namespace Plumora.Game.Services;

/// <summary>The account services. Until somebody logs in, everything here answers as without a network.</summary>
public sealed class HatchServices
{
    public enum UserLoginStatuses
    {
        Unknown = 0,
        SameUser = 1,
        NewUser = 2,
        SwitchedUser = 3,
        UpgradedUser = 4,
    }

    /// <summary>Every login attempt, failed or not, raises these three in this order.</summary>
    public event Action? onBeforeLogin;

    public event Action? onLogin;

    public event Action? onAfterLogin;

    public HatchSession? Session { get; set; }

    public bool IsLoggedIn { get; private set; }

    public UserLoginStatuses UserLoginStatus { get; private set; }

    /// <summary>A login to another user hasn't finished switching yet.</summary>
    public bool WasUserChanged { get; set; }

    /// <summary>How often the news may open by themselves in one run, as the remote configuration says.</summary>
    public int ForceShowNewsfeedXTimes { get; set; }

    /// <summary>Where remote files and the remote configuration come from; none while there is no network.</summary>
    public IRemoteConfiguration? Remote { get; set; }

    public string GetAccountId() => Session?.AccountId ?? "";

    public void EndLogin(HatchSession? session, UserLoginStatuses status)
    {
        Session = session ?? Session;
        IsLoggedIn = session != null;
        UserLoginStatus = status;
        WasUserChanged |= status is UserLoginStatuses.NewUser or UserLoginStatuses.SwitchedUser;
        onBeforeLogin?.Invoke();
        onLogin?.Invoke();
        onAfterLogin?.Invoke();
    }

    /// <summary>Hands over the local path of each file, or the reason why there is none.</summary>
    public void LoadAssets(IReadOnlyList<string> names, Action<IReadOnlyDictionary<string, string>> loaded, Action<string> failed)
    {
        if (Remote == null)
            failed("offline");
        else
            Remote.LoadAssets(names, loaded, failed);
    }

    public void FetchAppConfiguration(Action<string> fetched, Action<AppConfigurationError, string> failed)
    {
        if (Remote == null)
            failed(AppConfigurationError.ErrorNetwork, "offline");
        else
            Remote.FetchAppConfiguration(fetched, failed);
    }
}

public interface IRemoteConfiguration
{
    void LoadAssets(IReadOnlyList<string> names, Action<IReadOnlyDictionary<string, string>> loaded, Action<string> failed);

    void FetchAppConfiguration(Action<string> fetched, Action<AppConfigurationError, string> failed);
}

public enum AppConfigurationError
{
    ErrorSignatureMismatch = 0,
    ErrorOther = 1,
    ErrorInvalidParameters = 2,
    ErrorNetwork = 3,
}

public sealed class HatchSession
{
    public string AccountId { get; set; } = "";

    public HatchPlayer? CurrentPlayer { get; set; }

    /// <summary>What the services know of the player besides the account.</summary>
    public Dictionary<string, object> ProfileFields { get; } = [];

    public void SetProfileField(string name, object value) => ProfileFields[name] = value;
}

public sealed record HatchPlayer(string CustomerId);
