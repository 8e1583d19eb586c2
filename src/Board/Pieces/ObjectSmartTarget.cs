namespace Plumora.Board;

/// <summary>One candidate of a jumping bird; a smaller priority is better.</summary>
public readonly record struct ObjectSmartTarget(TileObject? m_tileObject, IGridTile? m_gridTile, int priority);
