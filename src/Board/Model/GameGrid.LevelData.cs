/*
 * Declares the grid's import of level data that arrives as strings: portal start and end points,
 * and bomb nest positions with their colours.
 */
namespace Plumora.Board;

public partial class GameGrid
{
    public void ConnectPortals(IReadOnlyList<string> portalStartPoints, IReadOnlyList<string> portalEndPoints) => throw new NotImplementedException();
    public void ImportBombNestConfig(IReadOnlyList<string> positions, IReadOnlyList<IReadOnlyList<string>> eggsColors) => throw new NotImplementedException();
}
