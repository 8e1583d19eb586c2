using System.Text;
using Plumora.Board;

namespace Lumet;

/// <summary>The page on which players see and erase what is stored of them.</summary>
public static class PrivacyWeb
{
    /// <summary>The address carries a pass for this page alone: every user of the machine can read it while the browser starts.</summary>
    public static void Open(Session session, string? locale, IReadOnlyDictionary<string, string>? args)
    {
        ArgumentNullException.ThrowIfNull(session);
        session.Ask(new OpenPrivacyPage(), pass => Browser.Open(Address(pass)), (_, message) =>
        {
            Log.Warning("PrivacyWeb :: no pass for the page: " + message);
            Browser.Open(Address(""));
        });

        string Address(string pass)
        {
            var address = new StringBuilder(session.Parameters.ServerUrl + "/privacyweb/index.html");
            char mark = '?';
            if (pass.Length > 0)
                Add("token", pass);
            Add("appId", session.Parameters.ClientId);
            Add("locale", Locales.OrDevice(locale));
            foreach (var (name, value) in args ?? new Dictionary<string, string>())
                Add(name, value);
            return address.ToString();

            void Add(string name, string value)
            {
                address.Append(mark).Append(Uri.EscapeDataString(name)).Append('=').Append(Uri.EscapeDataString(value));
                mark = '&';
            }
        }
    }

    internal static void Tell(string happened, string locale) =>
        Analytics.LogStatic("gdpr_api", new Dictionary<string, object> { ["gdpr_event"] = happened, ["locale"] = locale });
}
