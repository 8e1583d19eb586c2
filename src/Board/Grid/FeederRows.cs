namespace Plumora.Board;

/// <summary>
/// The rows that a level's author put above the board. In a turn each column takes its new pieces from them upwards; the
/// next turn goes on above the highest row that any column reached.
/// </summary>
internal sealed class FeederRows(LevelData data)
{
    private readonly int[] m_predefinedTileObjectOffsets = new int[data.width];
    private int m_currentLine;

    public void OnTurnStarted()
    {
        m_currentLine += m_predefinedTileObjectOffsets.Append(1).Max();
        Array.Clear(m_predefinedTileObjectOffsets);
    }

    public void OnGameLogicInitialized() => m_currentLine = 0;

    /// <summary>Empty where the author left the choice open. The row is used up all the same.</summary>
    public TileObject.Type TakeNext(int x)
    {
        if (data.gridFeederHeight <= 0 || (uint)x >= (uint)data.width)
        {
            return TileObject.Type.Empty;
        }

        int row = data.height - data.gridFeederHeight - 1 + m_currentLine + m_predefinedTileObjectOffsets[x]++;
        return row < data.height ? data.GetTileObjectType(x, row, 0) : TileObject.Type.Empty;
    }
}
