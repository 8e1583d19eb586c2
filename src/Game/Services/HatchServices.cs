using Lumet;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Services;

/// <summary>
/// The game's only way to the player services: who plays here, what they agreed to, adverts, purchases and remote files.
/// Without a network the game plays on, and every question here has an answer.
/// </summary>
public sealed partial class HatchServices : Component
{
    private IdentitySessionParameters m_serviceParams = new();
    private GameLogs? m_gameLogs;

    /// <summary>How the last login ended.</summary>
    public enum UserLoginStatuses
    {
        Unknown = 0,
        SameUser = 1,
        NewUser = 2,
        SwitchedUser = 3,
        UpgradedUser = 4,
    }

    /// <summary>These belong to the session of the moment; ask for them each time instead of keeping them.</summary>
    public Session? Session { get; set; }

    public Assets? Assets { get; set; }
    public Billing? Payment { get; private set; }
    public Analytics? Analytics { get; private set; }
    public GameLogs? GameLogs => m_gameLogs;
    public AppConfiguration? AppConfig { get; set; }
    public Lumet.Consents? Consents { get; private set; }
    public Ads? Ads { get; private set; }

    /// <summary>For the next session.</summary>
    public void SetSessionParameters(IdentitySessionParameters parameters) => m_serviceParams = parameters;

    /// <summary>Begins anew with a session in which nobody is logged in.</summary>
    public void Init()
    {
        m_serviceParams.ServerUrl = HatchConfig.ServerUrl;
        Begin(new Session(m_serviceParams));
    }

    /// <summary>Ends the last session with all that belongs to it; the services go on with this one.</summary>
    public void Begin(Session session)
    {
        Cleanup();
        Session = session;
        Assets = new Assets(Session, false);
        Payment = OpenBilling(Session);
        Analytics = new Analytics(Session);
        EventWay.Deliver(Analytics);
        m_gameLogs = new GameLogs(Session);
        AppConfig = new AppConfiguration(Session);
        Consents = new Lumet.Consents(Session);
        WasUserChanged = false;
        IsLoggedIn = false;
        IsFBConnected = false;
        UserLoginStatus = UserLoginStatuses.Unknown;
        Log.Info("HatchServices :: BuildConfig.PaymentProvider :: " + BuildConfig.PaymentProvider);
    }

    protected override void OnCreate()
    {
        m_pausedTime = World.Time.UtcNow;
        Application.EnableInternalLogger(false);
    }

    protected override void OnFirstRun()
    {
        LoadLocalAppConfigData();
        DoLogin(NetworkProvider.ProviderFacebook, false, AppleUser.None);
        StartRoutine(LoginWhenOnline());
    }

    protected override void OnDestroyed() => Cleanup();

    private void Cleanup()
    {
        Assets?.Dispose();
        Payment?.Dispose();
        Analytics?.Dispose();
        m_gameLogs?.Dispose();
        AppConfig?.Dispose();
        Ads?.Dispose();
        Consents?.Dispose();
        Session?.Dispose();
        TcfConsent?.Dispose();
        (Session, Assets, Payment, Analytics, AppConfig, Ads, Consents, TcfConsent) = (null, null, null, null, null, null, null, null);
        ReceivedConsents = null;
        CurrentPaymentStatus = PaymentStatus.None;
        CloseAds();
    }
}
