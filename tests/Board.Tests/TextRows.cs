namespace Plumora.Board;

/// <summary>
/// Puts rows of text on a board, the top row first: 1 to 8 matchables, a to h the same in ice, H a bird, W a windmill, # a block
/// that never breaks, M a mushroom, anything else nothing.
/// </summary>
internal static class TextRows
{
    public static PieceBoard Create(params string[] rows) => Create(1, rows);

    public static PieceBoard Create(long seed, params string[] rows)
    {
        PieceBoard board = new(rows[0].Length, rows.Length, seed);
        for (int y = 0; y < rows.Length; y++)
        {
            for (int x = 0; x < rows[0].Length; x++)
            {
                var type = GetType(rows[rows.Length - 1 - y][x]);
                if (type != TileObject.Type.Empty)
                {
                    board.Put(x, y, type);
                }
            }
        }

        board.Events.Clear();
        return board;
    }

    private static TileObject.Type GetType(char letter) => letter switch
    {
        >= '1' and <= '8' => TileObject.Type.Matchable1 + (letter - '1'),
        >= 'a' and <= 'h' => TileObject.Type.MatchableInIce1 + (letter - 'a'),
        'H' => TileObject.Type.Hero1,
        'W' => TileObject.Type.HeroChargingBooster,
        '#' => TileObject.Type.Static4,
        'M' => TileObject.Type.StaticMushroom,
        _ => TileObject.Type.Empty,
    };
}
