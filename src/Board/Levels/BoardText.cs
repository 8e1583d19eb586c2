/*
 * Turns a GameGrid into text, and text into a LevelData. Print asks PrintCell for each cell, which
 * names its pieces through PrintPiece; Parse goes the other way through ParsePiece and GetIndex,
 * and yields tables of names with indexes into them. Row 0 is the bottom of the board, so both
 * directions flip the rows. A change to the notation has to be made on both sides.
 */
using System.Text;

namespace Plumora.Board;

/// <summary>
/// A board as text, for reports and tests. One line a row, the top row first ("/" parts rows as well); cells are parted by spaces. A cell is its
/// pieces from bottom to top, joined by "+", after its kind and a colon when that isn't Normal: "3", "Static1+2",
/// "Mud1:5". Colours are their numbers 1 to 8, "?" a random one, with "ice", "goo" or "dry" before them when held so;
/// other pieces have their names. "." is an empty cell, "#" none at all, "-" a cell covered by a large piece whose
/// lowest left cell names it.
/// </summary>
public static class BoardText
{
    /// <summary>
    /// ParsePiece adds the digit to First, so the eight types of each group must follow one another
    /// in TileObject.Type.
    /// </summary>
    private static readonly (string Prefix, TileObject.Type First)[] s_colours =
    [
        ("", TileObject.Type.Matchable1),
        ("ice", TileObject.Type.MatchableInIce1),
        ("goo", TileObject.Type.MatchableInGoo1),
        ("dry", TileObject.Type.DryMatchable1),
    ];

    public static string Print(GameGrid grid)
    {
        string[,] cells = new string[grid.Width, grid.Height];
        // The widest text of each column has to be known before the first row is written.
        int[] widths = new int[grid.Width];
        for (int x = 0; x < grid.Width; x++)
        {
            for (int y = 0; y < grid.Height; y++)
            {
                cells[x, y] = PrintCell(grid, x, y);
                widths[x] = Math.Max(widths[x], cells[x, y].Length);
            }
        }

        StringBuilder text = new();
        for (int y = grid.Height - 1; y >= 0; y--)
        {
            for (int x = 0; x < grid.Width; x++)
            {
                // A width of 4 pads to 5, which leaves the space between cells. The last column
                // isn't padded, so lines don't end in spaces.
                text.Append(x == grid.Width - 1 ? cells[x, y] : cells[x, y].PadRight(widths[x] + 1));
            }

            text.Append('\n');
        }

        return text.ToString();
    }

    /// <summary>The layout that a text shows.</summary>
    public static LevelData Parse(string text)
    {
        // Trimming also removes the carriage return of Windows line ends, and blank lines vanish
        // before rows are counted.
        string[][] rows = Array.ConvertAll(
            text.Split(['\n', '/'], StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries),
            static row => row.Split(' ', StringSplitOptions.RemoveEmptyEntries));
        Array.Reverse(rows);
        if (rows.Length == 0)
        {
            throw new LevelException("A board needs rows.");
        }

        // Row 0 can't differ from itself, so a hit is at least 1 and has a row below it. Of 3
        // rows, a hit at 1 is reported as row 2 from the top.
        int uneven = Array.FindIndex(rows, row => row.Length != rows[0].Length);
        if (uneven > 0)
        {
            throw new LevelException($"All rows of a board need the same number of cells. Row {rows.Length - uneven} from the top has {rows[uneven].Length}, "
                + $"the one below it {rows[uneven - 1].Length}.");
        }

        List<string> tileTypes = [];
        List<string> tileObjectTypes = [];
        List<int[]> tiles = [];
        List<int[]> tileObjects = [];
        foreach (string[] row in rows)
        {
            foreach (string cell in row)
            {
                // Without a colon this is -1, so the slice below starts at 0 and keeps the whole
                // cell. "Mud1:5" has its colon at 4 and splits into "Mud1" and "5".
                int colon = cell.IndexOf(':');
                string kind = colon >= 0 ? cell[..colon] : cell == "#" ? nameof(GridTile.Type.Inactive) : nameof(GridTile.Type.Normal);
                string pieces = cell[(colon + 1)..];
                // Each cell adds one entry to both lists, which keeps them in step: cell x,y is at
                // y * width + x. "3 #/1 Mud1:5" gives the kinds Normal, Mud1, Inactive and the
                // tiles 0, 1, 0, 2.
                tiles.Add([GetIndex(tileTypes, kind)]);
                tileObjects.Add([.. pieces.Split('+')
                    .Where(static piece => piece is not ("." or "#" or "-"))
                    .Select(piece => GetIndex(tileObjectTypes, ParsePiece(piece).ToString()))]);
            }
        }

        return new LevelData
        {
            width = rows[0].Length,
            height = rows.Length,
            tileTypes = [.. tileTypes],
            tiles = [.. tiles],
            tileObjectTypes = [.. tileObjectTypes],
            tileObjects = [.. tileObjects],
        };
    }

    public static string PrintCell(GameGrid grid, int x, int y)
    {
        var tile = grid.GetTileInternal(x, y)!;
        StringBuilder text = new();
        for (int z = 0; z < tile.TileObjectCount; z++)
        {
            var tileObject = tile.GetTileObject(z)!;
            text.Append(z > 0 ? "+" : "");
            // A large piece is in the stack of several cells but has one position, and is named
            // only where that matches.
            text.Append(tileObject.TileX == x && tileObject.TileY == y ? PrintPiece(tileObject) : "-");
        }

        if (text.Length == 0)
        {
            text.Append('.');
        }

        // The order of cases counts: an Inactive cell that still holds pieces falls through to the
        // last one, as in "Inactive:3". Mud1 with 2 hits left is written as Mud2.
        return tile.TileType switch
        {
            GridTile.Type.Normal => text.ToString(),
            GridTile.Type.Inactive when tile.TileObjectCount == 0 => "#",
            GridTile.Type.Mud1 when tile.Health == 2 => $"{GridTile.Type.Mud2}:{text}",
            _ => $"{tile.TileType}:{text}",
        };
    }

    private static string PrintPiece(TileObject tileObject)
    {
        var type = tileObject.TileObjectType;
        if (type is >= TileObject.Type.Matchable1 and <= TileObject.Type.Matchable8)
        {
            // The first state that holds wins, ice before goo before dry.
            string prefix = tileObject.IsInIce ? "ice" : tileObject.IsInGoo ? "goo" : tileObject.IsDry ? "dry" : "";
            return prefix + (type - TileObject.Type.Matchable1 + 1);
        }

        // Health tells the baskets from a plain Fish, so it has to go into the name.
        return (type, tileObject.Health) switch
        {
            (TileObject.Type.Fish, 1) => nameof(TileObject.Type.FishBasket),
            (TileObject.Type.Fish, 2) => nameof(TileObject.Type.FishBasketChained),
            _ => type.ToString(),
        };
    }

    private static TileObject.Type ParsePiece(string piece)
    {
        if (piece == "?")
        {
            return TileObject.Type.MatchableRandom;
        }

        foreach ((string prefix, var first) in s_colours)
        {
            // The length check keeps the empty prefix from claiming longer texts. "ice3" has 4
            // characters, fits "ice" and gives MatchableInIce1 + 2; "9" falls through to the
            // names.
            if (piece.Length == prefix.Length + 1 && piece.StartsWith(prefix, StringComparison.Ordinal) && piece[^1] is >= '1' and <= '8')
            {
                return first + (piece[^1] - '1');
            }
        }

        return LevelText.ParseTileObjectType(piece);
    }

    /// <summary>
    /// Numbers the names by first use, so a repeated name shares one entry.
    /// </summary>
    private static int GetIndex(List<string> names, string name)
    {
        int index = names.IndexOf(name);
        if (index < 0)
        {
            index = names.Count;
            names.Add(name);
        }

        return index;
    }
}
