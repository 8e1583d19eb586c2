using System.Globalization;
using System.Text;
using Plumora.Board;
using srv;

namespace Plumora.Game.Debug;

/// <summary>Numbers and records in words.</summary>
public sealed partial class DebugPanel
{
    /// <summary>Of what pages tell about events and rewards.</summary>
    public const float InfoFontSize = 36;

    public const string Separator = "------------------------------\n";

    private static readonly IntVec2[] s_directions = [IntVec2.Right, IntVec2.Up, IntVec2.Left, IntVec2.Down];

    public static string TimeLeftToString(TimeSpan left) => left switch
    {
        { Days: > 1 } => left.Days + " days",
        { Days: 1 } => "1 day",
        { Hours: 0 } => $"{left.Minutes:00}:{left.Seconds:00}",
        _ => $"{left.Hours:00}:{left.Minutes:00}",
    };

    public static string NiceifyBytes(long bytes) => bytes.ToString("#,0", CultureInfo.InvariantCulture).Replace(',', ' ') + " B";

    public static string ListGifts(IEnumerable<GachaGiftItem> gifts) => string.Concat(gifts.Select(static gift => $"{gift.type}({gift.count})\n"));

    /// <summary>The record of a level's inputs, a line for each; or only what is wrong with it.</summary>
    public static string PrintPlayout(IReadOnlyList<byte> data)
    {
        if (data.Count % 2 != 0)
            return $"Invalid playout length={data.Count}. Must be even";
        var text = new StringBuilder();
        for (int i = 0; i < data.Count / 2; i++)
        {
            var from = new IntVec2(data[2 * i] >> 4, data[2 * i] & 15);
            int direction = data[2 * i + 1] >> 4;
            var kind = (PlayoutInputEvents)(data[2 * i + 1] & 15);
            if (kind != PlayoutInputEvents.Move)
            {
                text.Append($"{kind} {from.x},{from.y}\n");
                continue;
            }

            if (direction >= s_directions.Length)
                return $"Invalid direction={direction}. Event index={i}";
            var to = from + s_directions[direction];
            text.Append($"{kind} from={from.x},{from.y} to={to.x},{to.y} dir={direction}\n");
        }

        return text.ToString();
    }
}
