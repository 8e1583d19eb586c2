/*
 * Turns moments into Unix seconds and remaining time into localized text. The countdown cases run
 * from the largest unit to the smallest, so each may rely on the earlier ones having failed, and
 * seconds alone remain for the last. Localized patterns are filled through StringUtils.Format,
 * which returns a malformed pattern as it is.
 */
using System.Globalization;
using Plumora.Engine;

namespace Plumora.Game.Framework;

public static class TimeUtils
{
    public static DateTime Epoch => DateTime.UnixEpoch;

    /// <summary>By the device's clock.</summary>
    public static long UtcNowSecondsSinceEpoch => SecondsSinceEpoch(World.Current.Time.UtcNow);

    /// <summary>
    /// The cast drops fractions of a second. Subtracting dates ignores their kind, so a local time
    /// would be off by its offset from UTC.
    /// </summary>
    public static long SecondsSinceEpoch(DateTime time) => (long)(time - Epoch).TotalSeconds;

    /// <summary>The short text that every countdown shows.</summary>
    public static string TimeLeftToString(TimeSpan left) => left switch
    {
        { Days: >= 2 } => Text("TID_X_DAYS", left.Days),
        { Days: 1, Hours: 0 } => Localizer.Localize("TID_1_DAY"),
        { Days: 1 } => Text("TID_X_D_Y_H", 1, left.Hours),
        { Hours: >= 1 } => Text("TID_HH_MM_SS", left.Hours, TwoDigits(left.Minutes), TwoDigits(left.Seconds)),
        { Minutes: >= 1 } => Text("TID_MM_SS", left.Minutes, TwoDigits(left.Seconds)),
        _ => left.Seconds.ToString(CultureInfo.InvariantCulture),
    };

    /// <summary>Whole days only, and never less than one.</summary>
    public static string TimeLeftToStringFullDays(TimeSpan left) =>
        left.Days < 2 ? Localizer.Localize("TID_1_DAY") : Text("TID_X_DAYS", left.Days);

    private static string Text(string textId, params object[] arguments) => StringUtils.Format(Localizer.Localize(textId), arguments);

    /// <summary>
    /// Pads to keep the width steady: 5 becomes "05".
    /// </summary>
    private static string TwoDigits(int number) => number.ToString("00", CultureInfo.InvariantCulture);
}
