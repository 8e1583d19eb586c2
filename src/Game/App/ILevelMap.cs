namespace Plumora.Game.App;

/// <summary>
/// A popup from which the levels of a road are started. It hides when one begins; on the way home the island brings it back or, when
/// the road's event is over, closes it.
/// </summary>
public interface ILevelMap
{
    GamePlayMode Mode { get; }

    /// <summary>Called while the screen is still covered.</summary>
    void ShowAfterFinishedPlayLevel(bool isWon);
}
