using System.Globalization;
using System.Security.Cryptography;
using System.Text;

namespace Plumora.Game.Framework;

public static class StringUtils
{
    /// <summary>Fills "{0}", "{1}" and "{2}". A broken text of a translator shows raw instead of failing.</summary>
    public static string Format(string format, params object?[] arguments)
    {
        try
        {
            return string.Format(CultureInfo.InvariantCulture, format, arguments);
        }
        catch (FormatException fault)
        {
            Log.Error("Error formatting text '" + format + "' - " + fault.Message);
            return format;
        }
    }
}

public static class StringExt
{
    public static string Join(string? delimiter, IEnumerable<string?>? texts)
    {
        if (delimiter == null)
            return "";
        return string.Join(delimiter, texts ?? throw new ArgumentException("Collection argument could not be null!"));
    }
}

public static class HashUtils
{
    /// <summary>MD5 of the text as lowercase digits: a short name for a text, no protection.</summary>
    public static string CalculateMd5Hash(string text) => Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(text)));
}
