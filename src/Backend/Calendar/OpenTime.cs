using System.Globalization;

namespace Plumora.Backend.Calendar;

/// <summary>Its first moment belongs to it, its last one doesn't.</summary>
public readonly record struct OpenTime(DateTime Start, DateTime End)
{
    public long StartMs => new DateTimeOffset(Start).ToUnixTimeMilliseconds();

    public long EndMs => new DateTimeOffset(End).ToUnixTimeMilliseconds();

    /// <summary>Names a week, a season or a board for good: the day on which it begins.</summary>
    public string Id => Start.ToString("yyyy-MM-dd", CultureInfo.InvariantCulture);

    public bool Contains(DateTime moment) => moment >= Start && moment < End;
}
