using System.Text.Json;

namespace Plumora.Game.Framework;

public static class ArrayExt
{
    /// <summary>A copy without the element at the index.</summary>
    public static T[] RemoveAt<T>(this T[] array, int index) => [.. array[..index], .. array[(index + 1)..]];
}

public static class EnumExt
{
    public static int FindIndex<T>(this IEnumerable<T> sequence, Func<T, bool> predicate)
    {
        int index = 0;
        foreach (var element in sequence)
        {
            if (predicate(element))
                return index;
            index++;
        }

        return -1;
    }

    public static void ForEach<T>(this IEnumerable<T> sequence, Action<T> action)
    {
        foreach (var element in sequence)
            action(element);
    }

    public static void ForEachIndex<T>(this IEnumerable<T> sequence, Action<int, T> action)
    {
        int index = 0;
        foreach (var element in sequence)
            action(index++, element);
    }
}

public static class DictionaryExt
{
    public static void AddOrSet<TKey, TValue>(this IDictionary<TKey, TValue> map, TKey key, TValue value) => map[key] = value;

    /// <summary>One compact JSON object.</summary>
    public static string toJson(this IDictionary<string, string> map) => JsonSerializer.Serialize(map, JsonUtils.Compact);
}
