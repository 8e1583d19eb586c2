using System.Globalization;

namespace Plumora.Game;

/// <summary>The device's clock: it stands still until a test sets it.</summary>
public sealed class SetClock : TimeProvider
{
    public DateTime Now { get; set; } = DateTime.Parse("2026-05-01T12:00:00Z", CultureInfo.InvariantCulture, DateTimeStyles.AdjustToUniversal);

    /// <summary>Wherever the tests run.</summary>
    public override TimeZoneInfo LocalTimeZone => TimeZoneInfo.Utc;

    public override DateTimeOffset GetUtcNow() => new(Now, TimeSpan.Zero);
}
