/*
 * Contributes nothing to the game data: AddCells has an empty body.
 */
namespace Plumora.Game.BoardView;

public sealed partial class Match3GameData
{
    private void AddCells()
    {
    }
}
