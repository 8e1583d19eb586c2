using Plumora.Board;

namespace Plumora.Game.Framework;

/// <summary>Lists drawn from, shuffled and used as stacks; chance is that of looks, never the board's.</summary>
public static class ListExt
{
    public static T GetRandomElement<T>(this IList<T> list) => list[LookRandom.Next(list.Count)];

    public static void Push<T>(this IList<T> list, T item) => list.Add(item);

    public static T Peek<T>(this IList<T> list) =>
        list.Count > 0 ? list[^1] : throw new InvalidOperationException("You are trying to Peek from empty stack!");

    public static T Pop<T>(this IList<T> list)
    {
        if (list.Count == 0)
            throw new InvalidOperationException("You are trying to Pop from empty stack!");
        var last = list[^1];
        list.RemoveAt(list.Count - 1);
        return last;
    }

    /// <summary>Mixes the first elements, or all of them.</summary>
    public static void Shuffle<T>(this IList<T> list, int count = -1) =>
        Shuffle(list, count < 0 ? list.Count : count, LookRandom.Next);

    internal static void Shuffle<T>(IList<T> list, int count, Func<int, int> draw)
    {
        for (int n = count; n > 1; n--)
        {
            int j = draw(n);
            (list[j], list[n - 1]) = (list[n - 1], list[j]);
        }
    }
}

public static class ListUtils
{
    /// <summary>Mixes the whole list with the board's generator: equal seeds give equal orders.</summary>
    public static void ShuffleList<T>(IList<T> list, GameRandom random) => ListExt.Shuffle(list, list.Count, random.NextInt);
}
