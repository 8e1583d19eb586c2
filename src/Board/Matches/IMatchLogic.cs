namespace Plumora.Board;

/// <summary>Finds matches, also after a swap that is only tried.</summary>
public interface IMatchLogic
{
    bool ApplyTemporaryTopTileSwitch(GameGrid grid, int sourceX, int sourceY, int targetX, int targetY);
    void CancelTemporaryTopTileSwitch();
    Match? GetMatch(GameGrid grid, int x, int y, bool ignoreRest);
    bool CheckMatch(GameGrid grid, int x, int y);
    bool ContainsMatches(GameGrid grid);
    void SetIsSquareMatchOn(bool isOn);

    /// <summary>The type of the match that <see cref="GetMatch"/> would find; Empty for none.</summary>
    Match.Type FindMatchType(GameGrid grid, int x, int y);
}
