/*
 * Declares the conversion of a LevelObjective record into a goal, possibly null.
 */
namespace Plumora.Board;

public static class LevelObjectiveFactory
{
    public static ILevelObjective? Create(LevelObjective record) => throw new NotImplementedException();
}
