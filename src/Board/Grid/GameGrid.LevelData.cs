namespace Plumora.Board;

public partial class GameGrid
{
    /// <summary>Joins the i-th start with the i-th end. What falls into a start comes out of its end.</summary>
    public void ConnectPortals(IReadOnlyList<string> portalStartPoints, IReadOnlyList<string> portalEndPoints)
    {
        int count = Math.Min(portalStartPoints.Count, portalEndPoints.Count);
        for (int i = 0; i < count; i++)
        {
            var start = GetTileAt(portalStartPoints[i]);
            var end = GetTileAt(portalEndPoints[i]);
            start.TileSubType = GridTile.SubType.PortalBottomStart;
            start.PortalEndPointTile = end;
            start.PortalIndex = i;
            end.TileSubType = GridTile.SubType.PortalTopEnd;
            end.PortalStartPointTile = start;
            end.PortalIndex = i;
        }

        // Counted at last, since a pair can lie on another one's cells.
        PortalEndCount = m_activeGrid.Count(static tile => tile.TileSubType == GridTile.SubType.PortalTopEnd);
    }

    /// <summary>Gives the nests their eggs.</summary>
    public void ImportBombNestConfig(IReadOnlyList<string> positions, IReadOnlyList<IReadOnlyList<string>> eggsColors)
    {
        int count = Math.Min(positions.Count, eggsColors.Count);
        for (int i = 0; i < count; i++)
        {
            var nest = GetTileAt(positions[i]).GetTileObject(0);
            foreach (string eggColor in eggsColors[i])
            {
                EggsColorObject egg = new(LevelText.ParseTileObjectType(eggColor));
                nest?.EggsColors.Add(egg);
            }
        }
    }

    private GridTile GetTileAt(string position)
    {
        var cell = LevelText.ParsePosition(position);
        return GetTileInternal(cell.x, cell.y)
            ?? throw new LevelException($"The position {position} lies outside the board of {m_width} by {m_height} cells.");
    }
}
