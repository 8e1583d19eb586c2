using System.Security.Cryptography;
using Plumora.Engine;

namespace Lumet;

/// <summary>Starts the services, and holds what they need of the game around them.</summary>
public static class VornSDK
{
    private const string KeyClientSecret = "ServicesClientSecret";

    public static string SdkVersion => "1.0.0";

    /// <summary>Devices have had one identifier only, so there is nothing to move.</summary>
    public static bool MigrateOriginalDeviceIdentifier { get; set; }

    /// <summary>Answers as without a network until the program names one.</summary>
    public static IAccountServer Server
    {
        get => World.Current.Slot<Surroundings>().Server;
        set => World.Current.Slot<Surroundings>().Server = value;
    }

    /// <summary>Answers by itself, as it was told to, until the game brings its popups.</summary>
    public static IDialogs Dialogs
    {
        get => World.Current.Slot<Surroundings>().Dialogs;
        set => World.Current.Slot<Surroundings>().Dialogs = value;
    }

    /// <summary>What this device shares with the server at home: made once, and kept where tokens are kept.</summary>
    public static string HomeClientSecret
    {
        get
        {
            var tokens = World.Current.Tokens;
            if (tokens.Get(KeyClientSecret).Length == 0)
                tokens.Set(KeyClientSecret, Convert.ToBase64String(RandomNumberGenerator.GetBytes(24)));
            return tokens.Get(KeyClientSecret);
        }
    }

    public static void Initialize(string publisherName, string productName) => Application.Initialize(publisherName, productName);

    public static void RemoveSessionRefreshToken() => KeptPlayer.Forget();

    private sealed class Surroundings
    {
        public IAccountServer Server = new NoAccountServer();
        public IDialogs Dialogs = new SetDialogs();
    }
}
