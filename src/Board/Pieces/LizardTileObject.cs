/*
 * Adds nothing of its own; its behaviour comes entirely from EnemyTileObject.
 */
namespace Plumora.Board;

public class LizardTileObject(int x, int y, TileObject.Type type) : EnemyTileObject(x, y, type);
