using Lumet;

namespace Plumora.Game.Services;

/// <summary>What stands in for the parts of a phone that a desktop doesn't have.</summary>
public sealed class DeviceTests : IDisposable
{
    private readonly ServicesWorld m_world = new();

    public void Dispose() => m_world.Dispose();

    [Fact]
    public void Who_has_signed_in_stays_signed_in()
    {
        var outcomes = new List<SocialNetwork.LoginOutcome>();
        m_world.Dialogs.Account = -1;
        LogIn();
        SocialNetwork.Current.IsBroken = true;
        LogIn();
        SocialNetwork.Current.IsBroken = false;
        Assert.Equal(("", false), (SocialNetwork.Current.AccessToken, SocialNetwork.Current.IsLoggedIn));
        m_world.Dialogs.Account = 1;
        LogIn();
        Assert.Equal([SocialNetwork.LoginOutcome.Cancelled, SocialNetwork.LoginOutcome.Failed, SocialNetwork.LoginOutcome.Success], outcomes);

        m_world.Restart();
        var network = SocialNetwork.Current;
        Assert.Equal(SocialAccount.All[1], SocialAccount.Find(NetworkProvider.ProviderFacebook, network.AccessToken, VornSDK.HomeClientSecret));
        Assert.Null(SocialAccount.Find(NetworkProvider.ProviderSignInWithApple, network.AccessToken, VornSDK.HomeClientSecret));
        network.LogOut();
        m_world.Restart();
        Assert.False(SocialNetwork.Current.IsLoggedIn);

        void LogIn()
        {
            int count = outcomes.Count;
            SocialNetwork.Current.LogIn(["public_profile"], outcomes.Add);
            Assert.Equal(count, outcomes.Count);
            m_world.Pump();
        }
    }

    [Fact]
    public void Apple_is_there_for_testers_only()
    {
        var answers = new List<AppleSignIn.Answer>();
        AppleSignIn.Current.Login(answers.Add);
        m_world.Pump();
        ServicesSwitches.Current.HasAppleSignIn = true;
        m_world.Dialogs.Account = -1;
        AppleSignIn.Current.Login(answers.Add);
        m_world.Pump();
        m_world.Dialogs.Account = 0;
        AppleSignIn.Current.Login(answers.Add);
        m_world.Pump();
        Assert.Equal(["NotFound  1000", "NotFound  1001", "Authorized 1001 "], answers.Select(answer => answer.ToString()));
        string credentials = SignInWithAppleNetworkCredentialsBuilder.Create(answers[2].IdentityToken, answers[2].AuthorizationCode).GetCredentials();
        Assert.Equal(answers[2].IdentityToken, SignInWithAppleNetworkCredentialsBuilder.ReadIdentityToken(credentials));
    }

    [Fact]
    public void A_choice_about_advertisers_tells_when_it_was_made()
    {
        var listener = new Listener();
        TcfDevice.Current.Initialize(false, listener);
        m_world.Pump();
        m_world.Dialogs.AdConsent = true;
        TcfDevice.Current.ShowDialog(false, listener);
        m_world.Pump();
        Assert.Equal(["2", "showing", "3"], listener.Told);
        Assert.Equal("[89]", TcfDevice.Current.GetAdditionalConsentsData());

        const string Digits = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789-_";
        long tenths = TcfDevice.Current.GetTcfString()[1..7].Aggregate(0L, (value, digit) => value * 64 + Digits.IndexOf(digit));
        Assert.Equal(m_world.Clock.Now, DateTimeOffset.FromUnixTimeMilliseconds(tenths * 100).UtcDateTime);

        string backup = TcfDevice.Current.ExportBackup(), text = TcfDevice.Current.GetTcfString();
        TcfDevice.Current.SetDebugSettings(false, true, clearData: true);
        Assert.Equal(("", 2), (TcfDevice.Current.GetTcfString(), TcfDevice.Current.GetStatus()));
        TcfDevice.Current.ImportBackup(backup);
        m_world.Restart();
        Assert.Equal(text, TcfDevice.Current.GetTcfString());
    }

    [Fact]
    public void Messages_come_to_who_registered_last()
    {
        var told = new List<string>();
        ZendraNotifications.NotificationReceived("too early");
        Register("a");
        Register("b");
        m_world.Pump();
        Register("c");
        ZendraNotifications.NotificationReceived("hello");
        m_world.Pump();
        Assert.Equal(["b InvalidState Wrong state! Registration is pending!", "a token True", "c token True", "c hello"], told);

        void Register(string who) => ZendraNotifications.Register(
            (_, enabled) => told.Add($"{who} token {enabled}"), payload => told.Add($"{who} {payload}"), (error, message) => told.Add($"{who} {error} {message}"));
    }

    private sealed class Listener : ITcfListener
    {
        public readonly List<string> Told = [];

        public void OnDialogShowing() => Told.Add("showing");

        public void OnSuccess(int status) => Told.Add(status.ToString());

        public void OnError(int status, int error, string message) => Told.Add(message);
    }
}
