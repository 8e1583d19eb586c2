/*
 * Declares switching and moving pieces between cells, together with the checks on a target cell.
 * The checks take the piece itself, and separate flags for pit, empty and water targets, so the
 * same cell can be valid for one kind of move and not for another.
 */
namespace Plumora.Board;

public partial class GameGrid
{
    public bool SwitchTileObjects(int sourceX, int sourceY, int targetX, int targetY, int z, bool allowPitTarget, bool smoothSwitch, TileObject.MoveReasons moveReason) => throw new NotImplementedException();
    public bool MoveTileObject(TileObject? tileObject, int targetX, int targetY, TileObject.MoveReasons moveReason) => throw new NotImplementedException();
    public bool IsValidTargetForSwitching(int targetX, int targetY, int z, TileObject tileObject, bool allowPitTarget, bool allowEmptyTarget, bool allowWaterTarget) => throw new NotImplementedException();
    public bool IsValidTargetTile(int x, int y, int z, TileObject tileObject, bool allowPitTarget, bool allowEmptyTarget, bool allowWaterTarget) => throw new NotImplementedException();
    public bool IsValidTargetForInserting(int targetX, int targetY, int z, TileObject tileObject) => throw new NotImplementedException();
}
