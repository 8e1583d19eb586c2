/*
 * Offers a shuffle in one call, or ShuffleInSteps followed by ShuffleNextStep until GetShuffleDone
 * is true, which it also is after a failure.
 */
namespace Plumora.Board;

/// <summary>Rearranges a board that offers no move.</summary>
public interface IGridShuffler
{
    bool Shuffle(GameGrid grid, bool validateAllMatches, bool placeMatchOpportunity);
    bool ShuffleInSteps(GameGrid grid, bool validateAllMatches, bool placeMatchOpportunity);
    bool ShuffleNextStep();
    bool GetShuffleDone();
    bool IsShufflingFailed { get; }
    void SetMaximumMatchesPerShuffle(int count);
    void SetMinimumMatchesPerShuffle(int count);
    void SetShufflerType(ShufflerType type);
}
