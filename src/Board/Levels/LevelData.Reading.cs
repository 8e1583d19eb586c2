namespace Plumora.Board;

public sealed partial class LevelData
{
    private TileObject.Type[]? m_types;

    /// <summary>The authored piece on a layer of a cell; Empty when there is none.</summary>
    public TileObject.Type GetTileObjectType(int x, int y, int z)
    {
        int[] entry = GetEntry(tileObjects, x + y * width);
        if (z >= entry.Length)
        {
            return TileObject.Type.Empty;
        }

        m_types ??= Array.ConvertAll(tileObjectTypes, LevelText.ParseTileObjectType);
        return m_types[entry[z]];
    }

    /// <summary>A layout without cells or pieces may leave their list out.</summary>
    public static int[] GetEntry(int[][] entries, int index) => index < entries.Length ? entries[index] : [];

    /// <summary>Fails with a plain message when no board of that size can be made of the layout.</summary>
    public void Validate(int boardWidth, int boardHeight)
    {
        if (width != boardWidth || height - gridFeederHeight != boardHeight || gridFeederHeight < 0)
        {
            throw new LevelException(
                $"The layout of {width} by {height} cells with {gridFeederHeight} feeder rows doesn't fit a board of {boardWidth} by {boardHeight}.");
        }

        ValidateEntries(tiles, tileTypes, "cell");
        ValidateEntries(tileObjects, tileObjectTypes, "piece");
        Array.ForEach(tileTypes, static name => LevelText.ParseTileType(name));
        Array.ForEach(tileObjectTypes, static name => LevelText.ParseTileObjectType(name));
    }

    private void ValidateEntries(int[][]? entries, string[]? names, string what)
    {
        if (entries == null || names == null || (entries.Length != 0 && entries.Length != width * height))
        {
            throw new LevelException($"The layout lists {entries?.Length ?? 0} {what} entries for {width} by {height} cells.");
        }

        foreach (int[] entry in entries)
        {
            if (entry == null || Array.Exists(entry, index => index < 0 || index >= names.Length))
            {
                throw new LevelException($"The layout uses a {what} name that its table doesn't list.");
            }
        }
    }
}
