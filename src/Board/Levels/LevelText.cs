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

    private static T Parse<T>(string name, string what)
        where T : struct, Enum
    {
        // The parser would take numbers as well, which level files never hold.
        if (name.Length > 0 && char.IsAsciiLetter(name[0]) && Enum.TryParse(name, out T value) && Enum.IsDefined(value))
        {
            return value;
        }

        throw new LevelException($"There is no {what} named \"{name}\".");
    }
}
