/*
 * Lays members out in equal cells: Measure gives the size of the whole grid, and Place derives
 * each cell from the member's index.
 */
using System.Numerics;

namespace Plumora.Engine;

/// <summary>Cells of one size, row by row.</summary>
public sealed class GridLayout : LayoutGroup
{
    public Vector2 CellSize { get; set; } = new(100);

    /// <summary>0 takes as many as the width allows.</summary>
    public int Columns { get; set; }

    protected override int ReadState() => HashCode.Combine(base.ReadState(), CellSize, Columns);

    protected override Vector2 Measure(List<UIRect> members, Vector2 room)
    {
        int columns = Math.Min(ColumnsIn(room), members.Count);
        // Rounds up, so 7 members in 3 columns need 3 rows; without members, columns is 0 and
        // mustn't divide.
        int rows = columns == 0 ? 0 : (members.Count + columns - 1) / columns;
        return new Vector2(Length(columns, CellSize.X, Spacing.X), Length(rows, CellSize.Y, Spacing.Y));
    }

    protected override void Place(List<UIRect> members, Vector2 room, Vector2 start)
    {
        int columns = ColumnsIn(room);
        for (int i = 0; i < members.Count; i++)
            Put(members[i], start + new Vector2(i % columns, i / columns) * (CellSize + Spacing), CellSize);
    }

    /// <summary>
    /// The last column needs no gap after it, hence the added spacing: a room of 320 with cells of
    /// 100 and gaps of 10 holds 3.
    /// </summary>
    private int ColumnsIn(Vector2 room) =>
        Columns > 0 ? Columns : Math.Max(1, (int)((room.X + Spacing.X + 0.01f) / (CellSize.X + Spacing.X)));

    private static float Length(int count, float size, float gap) => count * size + Math.Max(0, count - 1) * gap;
}
