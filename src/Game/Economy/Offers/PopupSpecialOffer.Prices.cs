using System.Globalization;
using Lumet;

namespace Plumora.Game.Economy;

public sealed partial class PopupSpecialOffer
{
    public static float GetUnformattedPrice(Billing.Product product) => ParsePriceString(product.GetUnformattedPrice());

    /// <summary>
    /// Stores write prices as people do where they live: "1.200 €", "$4.99", "Rp 5.000". Three figures behind the last sign are
    /// thousands, fewer are a fraction.
    /// </summary>
    public static float ParsePriceString(string text)
    {
        string[] parts = new string([.. text.SkipWhile(IsNoDigit).Reverse().SkipWhile(IsNoDigit).Reverse().Select(static sign => IsNoDigit(sign) ? '.' : sign)])
            .Split('.', StringSplitOptions.RemoveEmptyEntries);
        string number = parts is [.. var whole, { Length: < 3 } fraction] && whole.Length > 0
            ? string.Concat(whole) + "." + fraction
            : string.Concat(parts);
        return number.Length == 0 ? 0 : float.Parse(number, CultureInfo.InvariantCulture);
    }

    private static bool IsNoDigit(char sign) => !char.IsAsciiDigit(sign);
}
