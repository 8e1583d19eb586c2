using Plumora.Game.Framework;

namespace Plumora.Game.Economy;

/// <summary>How long a reward lasts that is counted in minutes.</summary>
public static class RewardTimes
{
    private const int MinutesInHour = 60;

    public static string Write(int minutes)
    {
        var (textId, amount) = Describe(minutes);
        return StringUtils.Format(Localizer.Localize(textId), amount);
    }

    /// <summary>For gifts that are counted together: three half hours are 90 minutes, not one hour.</summary>
    public static string WriteSum(int minutes) =>
        IsWhole(minutes) ? Write(minutes) : StringUtils.Format(Localizer.Localize("TID_X_MINUTES"), minutes);

    /// <summary>Whether <see cref="Describe"/> tells all of it.</summary>
    public static bool IsWhole(int minutes) => minutes < MinutesInHour || minutes % MinutesInHour == 0;

    /// <summary>The text and the number in it: minutes below an hour, whole hours from then on.</summary>
    public static (string TextId, int Amount) Describe(int minutes) => minutes switch
    {
        1 => ("TID_X_MINUTE", minutes),
        < MinutesInHour => ("TID_X_MINUTES", minutes),
        < 2 * MinutesInHour => ("TID_X_HOUR", minutes / MinutesInHour),
        _ => ("TID_X_HOURS", minutes / MinutesInHour),
    };
}
