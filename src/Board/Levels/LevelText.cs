using System.Globalization;

namespace Plumora.Board;

/// <summary>Reads the names and positions that level files give as text.</summary>
public static class LevelText
{
    public static TileObject.Type ParseTileObjectType(string name) => Parse<TileObject.Type>(name, "piece");

    public static GridTile.Type ParseTileType(string name) => Parse<GridTile.Type>(name, "cell");

    /// <summary>A position is "column,row".</summary>
    public static IntVec2 ParsePosition(string text)
    {
        int comma = text.IndexOf(',');
        if (comma > 0
            && int.TryParse(text.AsSpan(0, comma), NumberStyles.Integer, CultureInfo.InvariantCulture, out int x)
            && int.TryParse(text.AsSpan(comma + 1), NumberStyles.Integer, CultureInfo.InvariantCulture, out int y))
        {
            return new IntVec2(x, y);
        }

        throw new LevelException($"\"{text}\" is no position; it should look like \"3,5\".");
    }

    /// <summary>Only names exactly as they are spelled; the library's parser takes numbers and sums of names as well.</summary>
    internal static bool TryParse<T>(string? name, out T value)
        where T : struct, Enum =>
        Enum.TryParse(name, out value) && Enum.IsDefined(value) && value.ToString() == name;

    private static T Parse<T>(string name, string what)
        where T : struct, Enum
    {
        if (TryParse(name, out T value))
        {
            return value;
        }

        throw new LevelException($"There is no {what} named \"{name}\".");
    }
}
