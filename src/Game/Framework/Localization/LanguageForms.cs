using System.Globalization;

namespace Plumora.Game.Framework;

/// <summary>Numbers and times as the game's language writes them. The game runs without the system's cultures, so it knows them itself.</summary>
public static class LanguageForms
{
    private static string Language => Localizer.Instance?.CurrentLocale.Split('-')[0] ?? "en";

    /// <summary>With a decimal only where there is one.</summary>
    public static string WritePercent(float percent)
    {
        string number = percent.ToString("0.#", CultureInfo.InvariantCulture);
        return Language switch
        {
            "en" or "zh" or "ja" or "ko" => number + "%",
            "tr" => "%" + number.Replace('.', ','),
            _ => number.Replace('.', ',') + "%",
        };
    }

    /// <summary>Day and minute.</summary>
    public static string WriteMoment(DateTime time) => WriteMoment(time, Language);

    public static string WriteMoment(DateTime time, string locale) => time.ToString(locale.Split('-')[0] switch
    {
        "zh" or "ja" or "ko" => "yyyy'/'MM'/'dd HH:mm",
        "de" or "ru" or "pl" or "tr" => "dd.MM.yyyy HH:mm",
        "nl" => "dd-MM-yyyy HH:mm",
        "en" => "d MMMM yyyy, HH:mm",
        _ => "dd'/'MM'/'yyyy HH:mm",
    }, CultureInfo.InvariantCulture);
}
