using Plumora.Game.Player;

namespace Plumora.Game.LiveEvents;

/// <summary>A shape that counts wherever it lies on the card: a block, or as many cells down a slant.</summary>
/// <param name="Card">The side of the card on which it is drawn.</param>
/// <param name="Slant">1 runs down to the right, -1 down to the left, 0 is a block.</param>
public sealed record BingoShape(int Columns, int Rows, int Card, int Slant = 0)
{
    /// <summary>None for those that name exact cells.</summary>
    public static BingoShape? Of(QuestConfig.BingoPattern pattern) => pattern switch
    {
        QuestConfig.BingoPattern.HLine2 => new BingoShape(2, 1, 3),
        QuestConfig.BingoPattern.VLine2 => new BingoShape(1, 2, 3),
        QuestConfig.BingoPattern.HLine3 => new BingoShape(3, 1, 3),
        QuestConfig.BingoPattern.VLine3 => new BingoShape(1, 3, 3),
        QuestConfig.BingoPattern.HLine5 => new BingoShape(5, 1, 5),
        QuestConfig.BingoPattern.VLine5 => new BingoShape(1, 5, 5),
        QuestConfig.BingoPattern.BSlash2 => new BingoShape(2, 2, 3, Slant: 1),
        QuestConfig.BingoPattern.FSlash2 => new BingoShape(2, 2, 3, Slant: -1),
        QuestConfig.BingoPattern.BSlash3 => new BingoShape(3, 3, 3, Slant: 1),
        QuestConfig.BingoPattern.FSlash3 => new BingoShape(3, 3, 3, Slant: -1),
        QuestConfig.BingoPattern.Box2 => new BingoShape(2, 2, 3),
        QuestConfig.BingoPattern.Box3 => new BingoShape(3, 3, 3),
        _ => null,
    };

    /// <param name="size">The side of the card.</param>
    /// <param name="isOpened">Tells of a cell by row and column.</param>
    public bool IsFoundOn(int size, Func<int, int, bool> isOpened)
    {
        for (int row = 0; row <= size - Rows; row++)
        {
            for (int column = 0; column <= size - Columns; column++)
            {
                if (Cells.All(cell => isOpened(row + cell.Row, column + cell.Column)))
                    return true;
            }
        }

        return false;
    }

    /// <summary>From its upper left corner.</summary>
    public IEnumerable<(int Row, int Column)> Cells =>
        from row in Enumerable.Range(0, Rows)
        from column in Enumerable.Range(0, Columns)
        where Slant == 0 || column == (Slant > 0 ? row : Columns - 1 - row)
        select (row, column);
}
