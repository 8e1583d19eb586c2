using System.Text;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Services;

/// <summary>What support asks for: who plays here, and which version.</summary>
public static class CustomerText
{
    private const string KeyLastCustomerId = "LastCustomerId";
    private const string KeyPreviousCustomerId = "PreviousCustomerId";

    public static string Describe()
    {
        string version = BuildConfig.BuildVersion + "." + BuildConfig.BuildRevision;
        if (Hatch.Services == null)
            return version;
        string previous = World.Current.Settings.GetText(KeyPreviousCustomerId);
        if (previous.Length > 0)
            previous = "(" + previous + ") ";
        return $"{Write("TID_CUSTOMER_ID", GetFormattedCustomerId())}\n{previous}{Write("TID_VERSION", version)}";
    }

    /// <summary>1234567 reads 1 234 567. A star marks one that is only remembered.</summary>
    public static string GetFormattedCustomerId()
    {
        string id = Hatch.Services?.Session?.GetCurrentPlayer().GetCustomerId() ?? "";
        if (id.Length > 0)
            return InGroups(id);
        string last = World.Current.Settings.GetText(KeyLastCustomerId);
        return last.Length > 0 ? "* " + InGroups(last) : "";
    }

    private static string Write(string textId, string value) => StringUtils.Format(Localizer.Localize(textId), value);

    private static string InGroups(string id)
    {
        var grouped = new StringBuilder(id);
        for (int i = id.Length - 3; i > 0; i -= 3)
            grouped.Insert(i, ' ');
        return grouped.ToString();
    }
}
