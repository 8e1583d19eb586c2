using System.Collections;
using Lumet;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Services;

/// <summary>Holds the way to the player services for the whole run, and passes the frames and pauses of the game on to them.</summary>
public sealed class Hatch : SceneSingleton<Hatch, SingletonPolicyDontDestroy>
{
    private const string Publisher = "Zendra";
    private const float SecondsBetweenLooks = 3;

    private HatchServices? m_services;

    /// <summary>How the services can be reached. At home their server runs on this machine, so that needs no internet.</summary>
    public enum Reachability
    {
        NotReachable = 0,
        ReachableViaCarrierDataNetwork = 1,
        ReachableViaLocalAreaNetwork = 2,
    }

    public NetworkProvider m_networkProvider { get; set; } = NetworkProvider.ProviderDummy;

    public Reachability InternetReachability { get; set; }

    /// <summary>None before the start scene has made it.</summary>
    public static HatchServices? Services => Instance?.m_services;

    public static NetworkProvider NetworkProvider => Instance!.m_networkProvider;

    public static bool IsOnline => Instance is { InternetReachability: not Reachability.NotReachable };

    public static IdentitySessionParameters CreateSessionParameters() => new()
    {
        ClientId = HatchConfig.ClientId,
        ClientSecret = HatchConfig.ClientSecret,
        ClientVersion = BuildConfig.BuildVersion,
        DistributionChannel = BuildConfig.HalvernDistribChannel,
        ServerUrl = HatchConfig.ServerUrl,
    };

    protected override void OnCreate()
    {
        base.OnCreate();
        VornSDK.Initialize(Publisher, HatchConfig.ProductCode);
        VornSDK.MigrateOriginalDeviceIdentifier = true;
        Log.Info("Hatch version: " + VornSDK.SdkVersion);
        var parameters = CreateSessionParameters();
        Log.Info("Hatch backend: " + parameters.ServerUrl);
        m_services = new SceneObject("HatchServices").Add<HatchServices>();
        m_services.Object.SetParent(Object);
        m_services.SetSessionParameters(parameters);
        StartRoutine(LookForServer(parameters));
    }

    protected override void Tick() => Application.Update();

    protected override void OnApplicationPause(bool paused)
    {
        if (paused)
            Application.Suspend();
        else
            Application.Activate();
    }

    protected override void OnApplicationQuit()
    {
        Log.Info("Application Quit, call Lumet.Application.Destroy()");
        Application.Destroy();
    }

    private IEnumerator LookForServer(IdentitySessionParameters parameters)
    {
        while (HatchConfig.IsServerStarting)
            yield return null;
        // A login may have begun before its address was known.
        parameters.ServerUrl = HatchConfig.ServerUrl;
        while (true)
        {
            // Whatever the server says, it is there.
            World.Web.Send(new WebRequest(HatchConfig.ServerUrl + "/") { TimeLimit = SecondsBetweenLooks }, answer => InternetReachability =
                answer.Status > 0 ? Reachability.ReachableViaLocalAreaNetwork : Reachability.NotReachable);
            yield return Wait.Seconds(SecondsBetweenLooks);
        }
    }
}
