namespace Plumora.Board;

/// <summary>
/// The one sort of the board's rules. It isn't stable, and some orders have ties or contradict themselves, so replays
/// need exactly this algorithm on every machine.
/// </summary>
public static class BoardSort
{
    public static void Sort<T>(List<T> items, IComparer<T> comparer) => throw new NotImplementedException();
}
