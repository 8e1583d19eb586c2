using Plumora.Engine;

namespace Plumora.Game.Framework;

/// <summary>Finds what the folders of the game bring along.</summary>
public static class Features
{
    private static readonly Feature[] s_all = MakeAll<Feature>();

    /// <summary>All features that take this place, by number, then by name.</summary>
    public static IReadOnlyList<TPlace> Of<TPlace>() where TPlace : class, IPlace<TPlace> =>
        World.CurrentOrNone?.Slot<Guests>().List is { Count: > 0 } guests ? Place<TPlace>.Order(s_all.Concat(guests)) : Place<TPlace>.Taken;

    /// <summary>Only this world has it as well: a feature of a test's own.</summary>
    public static void AddTo(World world, Feature guest) => world.Slot<Guests>().List.Add(guest);

    /// <summary>One of each class of this kind that stands in the same project as the kind itself.</summary>
    public static T[] MakeAll<T>() where T : class =>
    [
        .. typeof(T).Assembly.GetTypes()
            .Where(type => type is { IsAbstract: false, ContainsGenericParameters: false } && type.IsAssignableTo(typeof(T)))
            .OrderBy(type => type.Name, StringComparer.Ordinal)
            .Select(type => (T)Activator.CreateInstance(type, nonPublic: true)!),
    ];

    private static class Place<TPlace> where TPlace : class, IPlace<TPlace>
    {
        public static readonly TPlace[] Taken = Order(s_all);

        /// <summary>Sorting keeps the order of names where numbers are equal.</summary>
        public static TPlace[] Order(IEnumerable<Feature> features) => [.. features.OfType<TPlace>().OrderBy(taken => taken.Number)];
    }

    private sealed class Guests
    {
        public readonly List<Feature> List = [];
    }
}
