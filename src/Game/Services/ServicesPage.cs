using Lumet;
using Plumora.Engine;
using Plumora.Game.Debug;

namespace Plumora.Game.Services;

/// <summary>What stands in for the services and networks around the game can be made to answer otherwise here.</summary>
internal sealed class ServicesPage(DebugPanel panel, SceneObject page)
{
    private const string NetworkFault = "A tester wanted a fault.";
    private const int NewPages = 3;

    private static readonly string[] s_news = [HatchServices.PlacementNewsFeed, HatchServices.PlacementCrossPromo, HatchServices.PlacementFanShop];

    private readonly ServicesSwitches m_switches = ServicesSwitches.Current;

    public void Build()
    {
        AddQuestions();
        AddNetworks();
        AddDevice();
        foreach (string placement in s_news)
        {
            panel.AddButton(
                page, "New in " + placement, () => Hatch.Services!.Ads!.SetNewContent(placement, NewPages),
                static _ => Hatch.Services is { Ads: not null }, isLeftColumn: false);
        }
    }

    /// <summary>The next login asks them.</summary>
    private void AddQuestions()
    {
        Left("Age check", m_switches.HasAgeCheck, isOn => m_switches.HasAgeCheck = isOn);
        Left("Advertisers must ask", m_switches.HasTcf, isOn => m_switches.HasTcf = isOn);
        Left("Their dialog fails", TcfDevice.Current.Fault != null, static isOn => TcfDevice.Current.Fault = isOn ? (1, NetworkFault) : null);
        panel.AddButton(
            page, "Log in again", static () => Hatch.Services!.DoLogin(NetworkProvider.ProviderFacebook, false, AppleUser.None),
            static _ => Hatch.Services is { IsLoginInProgress: false });
    }

    private void AddNetworks()
    {
        Left("Social network fails", SocialNetwork.Current.IsBroken, static isOn => SocialNetwork.Current.IsBroken = isOn);
        Left("Sign in with Apple", m_switches.HasAppleSignIn, isOn => m_switches.HasAppleSignIn = isOn);
        Left("Apple fails", AppleSignIn.Current.IsBroken, static isOn => AppleSignIn.Current.IsBroken = isOn);
        Left("Purchases stay pending", m_switches.LeavesPurchasesPending, isOn => m_switches.LeavesPurchasesPending = isOn);
    }

    private void AddDevice()
    {
        var permissions = DevicePermissions.Current;
        Right("Permissions are granted", permissions.IsGrantedWhenAsked, isOn => permissions.IsGrantedWhenAsked = isOn);
        Right("Device asks again", permissions.CanAskAgain, isOn => permissions.CanAskAgain = isOn);
        Right("Push fails", ZendraNotifications.Fault != null, static isOn => ZendraNotifications.Fault = isOn ? NetworkFault : null);
        panel.AddInputButton(page, "Push message", "{}", ZendraNotifications.NotificationReceived);
    }

    private void Left(string label, bool isOn, Action<bool> changed) => panel.AddToggle(page, label, isOn, changed);

    private void Right(string label, bool isOn, Action<bool> changed) => panel.AddToggle(page, label, isOn, changed, isLeftColumn: false);
}
