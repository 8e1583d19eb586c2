using System.Numerics;
using Plumora.Engine;

namespace Plumora.Game.LiveEvents;

/// <summary>The card of the running event, or a small drawing of a shape. Both are as large as a card of five by five.</summary>
public sealed class BingoGrid : Component
{
    private const float AuthoredSize = 5;

    private readonly List<BingoTile> m_tileList = [];
    private BingoLogic? m_bingoLogic;
    private Vector3 m_scale;

    /// <summary>What each cell is made of.</summary>
    public Template m_bingoTile = BingoTile.Template;

    /// <summary>Cells on each side.</summary>
    public int Size { get; private set; }

    public void SpawnGrid()
    {
        if (!ReadLogic())
        {
            Log.Error("No bingo logic when spawning grid.");
            return;
        }

        Size = m_bingoLogic!.Size;
        for (int cell = 0; cell < m_bingoLogic.NumbersLength; cell++)
            Place(cell / Size, cell % Size, Size, Size).Setup(m_bingoLogic.NumberAt(cell), m_bingoLogic.IsOpened(cell));
        Scale(Size);
    }

    public void SpawnBoxPattern(int columns, int rows, int scale) => Spawn(new BingoShape(columns, rows, scale));

    public void SpawnSlashPattern(int length, bool isDownRight, int scale) => Spawn(new BingoShape(length, length, scale, isDownRight ? 1 : -1));

    public void Spawn(BingoShape shape)
    {
        foreach (var (row, column) in shape.Cells)
            Place(row, column, shape.Columns, shape.Rows).SetState(true);
        Scale(shape.Card);
    }

    public void DestroyGrid()
    {
        foreach (var tile in m_tileList)
            tile.Object.Remove();
        m_tileList.Clear();
    }

    public void UpdateGrid()
    {
        for (int cell = 0; cell < m_tileList.Count; cell++)
            UpdateGrid(cell);
    }

    public void UpdateGrid(int cell)
    {
        if (ReadLogic())
            m_tileList[cell].SetState(m_bingoLogic!.IsOpened(cell));
    }

    public BingoTile? GetTile(int cell) => m_tileList.ElementAtOrDefault(cell);

    public void ShowPattern(bool[] mask)
    {
        for (int cell = 0; cell < m_tileList.Count; cell++)
            m_tileList[cell].SetState(mask[cell]);
    }

    protected override void OnCreate() => m_scale = Transform.LocalScale;

    private bool ReadLogic() => (m_bingoLogic = MiniEventManager.Instance?.BingoLogic) != null;

    /// <summary>Around the middle.</summary>
    private BingoTile Place(int row, int column, int columns, int rows)
    {
        var tile = m_bingoTile.Copy<BingoTile>(Object);
        float width = tile.Rect.Width;
        tile.Rect.AnchoredPosition = new Vector2(column - (columns - 1) / 2f, (rows - 1) / 2f - row) * width;
        m_tileList.Add(tile);
        return tile;
    }

    private void Scale(int size) => Transform.LocalScale = m_scale * new Vector3(AuthoredSize / size, AuthoredSize / size, 1);
}
