namespace Zendra.Lumet.TcfConsent.Internal;

internal static class Log
{
    private const string Prefix = "[LumetConsentSDK]: ";

    public static void Info(string text) => Plumora.Common.Log.Info(Prefix + text);

    public static void Warning(string text) => Plumora.Common.Log.Warning(Prefix + text);

    public static void Error(string text) => Plumora.Common.Log.Error(Prefix + text);
}
