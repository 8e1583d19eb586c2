namespace Zendra.Lumet.TcfConsent.Internal;

internal static class Log
{
    private const string Prefix = "[LumetConsentSDK]: ";

    public static void Info(string text) => Plumora.Board.Log.Info(Prefix + text);

    public static void Warning(string text) => Plumora.Board.Log.Warning(Prefix + text);

    public static void Error(string text) => Plumora.Board.Log.Error(Prefix + text);
}
