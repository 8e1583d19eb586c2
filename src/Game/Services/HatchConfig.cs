using System.Text.Json;
using Lumet;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Services;

/// <summary>How this build reaches its services. Where no server is named, the one in the game's own process serves.</summary>
public static class HatchConfig
{
    public static string ClientId => Read("clientId");

    /// <summary>Secrets come with a build's own settings, never with the source.</summary>
    public static string ClientSecret => Read("clientSecret") is { Length: > 0 } secret ? secret : VornSDK.HomeClientSecret;

    public static string ProductCode => Read("productCode");

    /// <summary>Empty while the server at home doesn't listen yet.</summary>
    public static string ServerUrl => NamedServer is { Length: > 0 } named ? named : HomeServer is { IsCompletedSuccessfully: true } home ? home.Result : "";

    public static string PrivacyPolicyUrl => PageUrl("privacyPolicy", "/privacyweb/terms.html#data");

    public static string LicenceUrl => PageUrl("licence", "/privacyweb/licence.html");

    /// <summary>Where questions are answered; empty where nobody does.</summary>
    public static string SupportUrl => Read("support");

    /// <summary>Where people who run the services look after players; empty where nobody does.</summary>
    public static string BackOfficeUrl => Read("backOffice");

    public static string BackOfficeAppId => Read("backOfficeApp");

    /// <summary>Where the social network keeps people's pictures.</summary>
    public static string SocialPicturesUrl => PageUrl("socialPictures", "");

    /// <summary>The address of the server in the game's own process, as soon as it listens. None where there is no such server.</summary>
    public static Task<string>? HomeServer
    {
        get => World.Current.Slot<Values>().HomeServer;
        set => World.Current.Slot<Values>().HomeServer = value;
    }

    /// <summary>The server at home is still on its way up.</summary>
    public static bool IsServerStarting => NamedServer.Length == 0 && HomeServer is { IsCompleted: false };

    /// <summary>Somebody else runs it. Empty for the one at home.</summary>
    internal static string NamedServer => Read(BuildConfig.HalvernBackend is "production" or "staging" ? BuildConfig.HalvernBackend : "test");

    private static string PageUrl(string name, string homePage) => Read(name) is { Length: > 0 } url ? url : ServerUrl + homePage;

    private static string Read(string name) => World.Current.Slot<Values>().Settings.GetValueOrDefault(name, "");

    private sealed class Values
    {
        public readonly Dictionary<string, string> Settings =
            JsonSerializer.Deserialize<Dictionary<string, string>>(World.Current.Content.ReadText("settings/services.json") ?? "{}")!;

        public Task<string>? HomeServer;
    }
}
