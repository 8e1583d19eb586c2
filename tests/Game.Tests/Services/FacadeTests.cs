using Lumet;

namespace Plumora.Game.Services;

/// <summary>What all services promise whoever calls them.</summary>
public sealed class FacadeTests : IDisposable
{
    /// <summary>Each starts a request that tells how it ended.</summary>
    private static readonly Dictionary<string, Func<Session, Action<string>, LumetService>> s_requests = new()
    {
        ["find player"] = (session, told) => On(session, () => session.FindPlayer(Credentials, id => told("ok"), code => told(code.ToString()))),
        ["update token"] = (session, told) => On(session, () => session.UpdateAccessToken(_ => told("ok"), code => told(code.ToString()))),
        ["add network"] = (session, told) => On(session, () => session.GetCurrentPlayer().AddNetwork(Credentials, () => told("ok"), code => told(code.ToString()))),
        ["configuration"] = (session, told) =>
        {
            var service = new AppConfiguration(session);
            return On(service, () => service.Fetch(_ => told("ok"), (code, _) => told(code.ToString())));
        },
        ["files"] = (session, told) =>
        {
            var service = new Assets(session, false);
            return On(service, () => service.Load(["a"], _ => told("ok"), (_, _, code, _) => told(code.ToString())));
        },
        ["billing"] = (session, told) =>
        {
            var service = new Billing(session, Billing.Provider.Simulator, true);
            return On(service, () => service.Initialize(() => told("ok"), (code, _) => told(code.ToString()), _ => told("pending")));
        },
    };

    private readonly ServicesWorld m_world = new();

    public static IEnumerable<TheoryDataRow<string, bool>> Requests =>
        s_requests.Keys.SelectMany(name => (TheoryDataRow<string, bool>[])[(name, true), (name, false)]);

    private static NetworkCredentials Credentials => FacebookNetworkCredentialsBuilder.Create("proof");

    public void Dispose() => m_world.Dispose();

    [Fact]
    public void Callbacks_come_in_order_and_none_stops_the_next()
    {
        var told = new List<int>();
        Application.Post(() => told.Add(3), 0.2);
        Application.Post(() =>
        {
            told.Add(1);
            Application.Post(() => told.Add(10));
            throw new InvalidOperationException("ours");
        });
        Application.Post(() => told.Add(2));
        Assert.Empty(told);
        Application.Update();
        Assert.Equal([1, 2], told);
        Assert.Contains("Exception: System.InvalidOperationException: ours", Assert.Single(m_world.Log), StringComparison.Ordinal);
        Application.Update();
        Assert.Equal([1, 2, 10], told);
        m_world.Pump(0.3);
        Assert.Equal([1, 2, 10, 3], told);
    }

    /// <summary>Whoever waits for an answer hears one, and one only, also when the service is replaced meanwhile.</summary>
    [Theory, MemberData(nameof(Requests))]
    public void An_open_request_ends_with_its_service(string name, bool isSessionEnded)
    {
        var told = new List<string>();
        var service = s_requests[name](m_world.Session, told.Add);
        m_world.Pump();
        Assert.Empty(told);
        (isSessionEnded ? m_world.Session : service).Dispose();
        Assert.Empty(told);
        m_world.Pump();
        Assert.NotEqual("ok", Assert.Single(told));
        m_world.AnswerAll();
        m_world.Pump();
        Assert.Single(told);
        if (isSessionEnded && service == m_world.Session)
            Assert.Throws<ObjectDisposedException>(() => s_requests[name](m_world.Session, told.Add));
    }

    [Fact]
    public void Requests_of_a_service_are_answered_in_the_order_of_their_calls()
    {
        var told = new List<string>();
        s_requests["add network"](m_world.Session, _ => told.Add("first"));
        s_requests["find player"](m_world.Session, _ => told.Add("second"));
        s_requests["update token"](m_world.Session, _ => told.Add("third"));
        for (int i = 0; i < 4; i++)
        {
            m_world.AnswerAll();
            m_world.Pump();
        }

        Assert.Equal(["first", "second", "third"], told);
    }

    [Fact]
    public void What_is_missing_is_named_at_once()
    {
        var session = m_world.Session;
        var player = session.GetCurrentPlayer();
        var consents = new Consents(session);
        var wrong = new (string Missing, Action Call)[]
        {
            ("session", () => new Assets(null!, false)),
            ("session", () => new Billing(null!, Billing.Provider.Simulator, true)),
            ("session", () => new Ads(null!)),
            ("session", () => new PushNotifications(null!, "token")),
            ("deviceToken", () => new PushNotifications(session, null!)),
            ("onSuccess", () => session.RegisterPlayer(null!, _ => { })),
            ("onFailure", () => session.RegisterPlayer(() => { }, null!)),
            ("onSuccess", () => session.Restore(null!, _ => { })),
            ("credentials", () => session.Login(null!, () => { }, _ => { })),
            ("credentials", () => session.FindPlayer(null!, _ => { }, _ => { })),
            ("fieldName", () => session.SetProfileField(null!, 1)),
            ("value", () => session.SetProfileField("level", null!)),
            ("credentials", () => player.AddNetwork(null!, () => { }, _ => { })),
            ("onFailure", () => player.RemoveNetwork(NetworkProvider.ProviderFacebook, () => { }, null!)),
            ("onSuccess", () => consents.GetConsents(null, null!, (_, _) => { })),
            ("onError", () => new AppConfiguration(session).Fetch(_ => { }, null!)),
            ("onPendingPurchaseSuccess", () => new Billing(session, Billing.Provider.Default, true).Initialize(() => { }, (_, _) => { }, null!)),
        };
        Assert.All(wrong, call => Assert.Equal(call.Missing, Assert.ThrowsAny<ArgumentNullException>(call.Call).ParamName));
        Assert.Equal("Requested billing provider is not available!", Assert.ThrowsAny<Exception>(() => new Billing(session, Billing.Provider.Steam, true)).Message);
    }

    [Fact]
    public void Before_a_login_the_player_is_a_placeholder()
    {
        using var session = new Session(new IdentitySessionParameters());
        var told = new List<Lumet.Player.ErrorCode>();
        var player = session.GetCurrentPlayer();
        player.AddNetwork(Credentials, () => Assert.Fail(), told.Add);
        player.RemoveNetwork(NetworkProvider.ProviderFacebook, () => Assert.Fail(), told.Add);
        Assert.Empty(told);
        m_world.Pump();
        Assert.Equal(2, told.Count);
        Assert.Equal(["You can't add network to dummy uninitialized player.", "You can't remove network from dummy uninitialized player."], m_world.Log);
    }

    [Fact]
    public void Only_web_addresses_are_opened()
    {
        var opened = new List<string>();
        Browser.Opener = opened.Add;
        foreach (string address in (string[])["file:///etc/passwd", "javascript:alert(1)", "--help", "", "/bin/sh", "https://plumora.example/a b?c=\"d\""])
            Browser.Open(address);
        Assert.Equal(["https://plumora.example/a%20b?c=%22d%22"], opened);
    }

    /// <summary>The system's own opener may take its time: nobody's game stands still for it.</summary>
    [Fact]
    public void An_opener_that_finds_no_browser_says_so_later()
    {
        if (!OperatingSystem.IsLinux())
            return;
        const string Paths = "PATH";
        string? paths = Environment.GetEnvironmentVariable(Paths);
        string folder = Directory.CreateTempSubdirectory("opener").FullName;
        try
        {
            string opener = Path.Combine(folder, "xdg-open");
            File.WriteAllText(opener, $"#!/bin/sh\nwhile [ ! -e {folder}/go ]; do sleep 0.05; done\nexit 3\n");
            File.SetUnixFileMode(opener, UnixFileMode.UserRead | UnixFileMode.UserExecute);
            Environment.SetEnvironmentVariable(Paths, $"{folder}:{paths}");
            bool isTold = false;
            Browser.Open("https://plumora.example", () => isTold = true);
            m_world.Pump();
            Assert.False(isTold);
            File.WriteAllText($"{folder}/go", "");
            Assert.True(SpinWait.SpinUntil(() =>
            {
                m_world.Pump();
                return isTold;
            }, TimeSpan.FromSeconds(20)));
        }
        finally
        {
            Environment.SetEnvironmentVariable(Paths, paths);
            Directory.Delete(folder, recursive: true);
        }
    }

    private static LumetService On(LumetService service, Action start)
    {
        start();
        return service;
    }
}
