using System.Globalization;

namespace Plumora.Game.Framework;

/// <summary>Writes prices. The game runs without the system's cultures, so it knows the usual form of each currency itself.</summary>
public static class CurrencyUtils
{
    private static readonly Dictionary<string, NumberFormatInfo> s_forms = new(StringComparer.OrdinalIgnoreCase)
    {
        ["AED"] = Before("AED "),
        ["ARS"] = Before("$ ", ".", ","),
        ["AUD"] = Before("$"),
        ["BGN"] = After(" лв.", " "),
        ["BRL"] = Before("R$ ", ".", ","),
        ["CAD"] = Before("$"),
        ["CHF"] = Before("CHF ", "’"),
        ["CLP"] = Before("$", ".", ",", 0),
        ["CNY"] = Before("¥"),
        ["COP"] = Before("$ ", ".", ","),
        ["CZK"] = After(" Kč", " "),
        ["DKK"] = After(" kr.", "."),
        ["EGP"] = Before("EGP "),
        ["EUR"] = After(" €", "."),
        ["GBP"] = Before("£"),
        ["HKD"] = Before("HK$"),
        ["HUF"] = After(" Ft", " "),
        ["IDR"] = Before("Rp ", ".", ","),
        ["ILS"] = Before("₪"),
        ["INR"] = Before("₹", groups: [3, 2]),
        ["JPY"] = Before("¥", decimals: 0),
        ["KRW"] = Before("₩", decimals: 0),
        ["MXN"] = Before("$"),
        ["MYR"] = Before("RM"),
        ["NGN"] = Before("₦"),
        ["NOK"] = After(" kr", " "),
        ["NZD"] = Before("$"),
        ["PEN"] = Before("S/ "),
        ["PHP"] = Before("₱"),
        ["PKR"] = Before("Rs "),
        ["PLN"] = After(" zł", " "),
        ["RON"] = After(" RON", "."),
        ["RUB"] = After(" ₽", " "),
        ["SAR"] = Before("SAR "),
        ["SEK"] = After(" kr", " "),
        ["SGD"] = Before("$"),
        ["THB"] = Before("฿"),
        ["TRY"] = Before("₺", ".", ","),
        ["TWD"] = Before("NT$"),
        ["UAH"] = After(" ₴", " "),
        ["USD"] = Before("$"),
        ["VND"] = After(" ₫", ".", decimals: 0),
        ["ZAR"] = Before("R ", " ", ","),
    };

    /// <summary>The amount as people write it where the currency is at home; the bare number for an unknown code.</summary>
    public static string FormatCurrency(decimal amount, string code) => s_forms.TryGetValue(code, out var form)
        ? amount.ToString("C", form)
        : amount.ToString(CultureInfo.InvariantCulture);

    private static NumberFormatInfo Before(
        string sign, string groupMark = ",", string decimalMark = ".", int decimals = 2, int[]? groups = null) =>
        Form(sign, groupMark, decimalMark, decimals, groups, isAfter: false);

    private static NumberFormatInfo After(string sign, string groupMark, int decimals = 2) =>
        Form(sign, groupMark, ",", decimals, null, isAfter: true);

    private static NumberFormatInfo Form(string sign, string groupMark, string decimalMark, int decimals, int[]? groups, bool isAfter) => new()
    {
        // A price never breaks into two lines.
        CurrencySymbol = sign.Replace(' ', '\u00A0'),
        CurrencyGroupSeparator = groupMark.Replace(' ', '\u00A0'),
        CurrencyDecimalSeparator = decimalMark,
        CurrencyDecimalDigits = decimals,
        CurrencyGroupSizes = groups ?? [3],
        CurrencyPositivePattern = isAfter ? 1 : 0,
        CurrencyNegativePattern = isAfter ? 5 : 1,
    };
}
