namespace Plumora.Game.App;

public sealed partial class NotificationManager
{
    private const int NightBegins = 22;
    private const int NightEnds = 7;

    private TimeZoneInfo Zone => World.Time.Provider.LocalTimeZone;

    public static bool IsInNightHour(DateTime local) => local.Hour is >= NightBegins or < NightEnds;

    /// <summary>What would come at night waits for the morning.</summary>
    public static DateTime ConvertToTimeAfterNightHours(DateTime local) =>
        IsInNightHour(local) ? local.Date.AddDays(local.Hour >= NightBegins ? 1 : 0).AddHours(NightEnds) : local;

    /// <summary>What can't wait for the morning comes at the end of the evening.</summary>
    public static DateTime ConvertToTimeBeforeNightHours(DateTime local) =>
        IsInNightHour(local) ? local.Date.AddDays(local.Hour >= NightBegins ? 0 : -1).AddHours(NightBegins) : local;

    private DateTime Local(DateTime utc) => TimeZoneInfo.ConvertTimeFromUtc(utc, Zone);
}
