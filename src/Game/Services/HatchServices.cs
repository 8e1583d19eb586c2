using Lumet;

namespace Plumora.Game.Services;

/// <summary>The account services. Until somebody logs in, everything here answers as without a network.</summary>
public sealed partial class HatchServices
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

    public Session? Session { get; set; }

    public bool IsLoggedIn { get; private set; }

    public UserLoginStatuses UserLoginStatus { get; private set; }

    /// <summary>A login to another user hasn't finished switching yet.</summary>
    public bool WasUserChanged { get; set; }

    /// <summary>How often the news may open by themselves in one run, as the remote configuration says.</summary>
    public int ForceShowNewsfeedXTimes { get; set; }

    public Assets Assets { get; set; } = new(new Session(new IdentitySessionParameters()), false);

    public AppConfiguration AppConfig { get; set; } = new(new Session(new IdentitySessionParameters()));

    public string GetAccountId() => Session?.GetAccountId() ?? "";

    public void EndLogin(Session? session, UserLoginStatuses status)
    {
        Session = session ?? Session;
        IsLoggedIn = session != null;
        UserLoginStatus = status;
        WasUserChanged |= status is UserLoginStatuses.NewUser or UserLoginStatuses.SwitchedUser;
        onBeforeLogin?.Invoke();
        onLogin?.Invoke();
        onAfterLogin?.Invoke();
    }

    public void LoadAssets(IReadOnlyList<string> names, Assets.SuccessCallback loaded, Assets.ErrorCallback failed) =>
        Assets.Load(names, loaded, failed);
}
