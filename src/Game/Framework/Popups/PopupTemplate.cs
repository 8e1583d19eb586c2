using System.Reflection;
using Plumora.Engine;

namespace Plumora.Game.Framework;

/// <summary>How a popup is made, and of which class it will be.</summary>
public sealed record PopupTemplate(Type PopupType, Template Template)
{
    /// <summary>Every popup class of the game with a static property named Template, by name.</summary>
    public static PopupTemplate[] FindAll() =>
    [
        .. typeof(PopupTemplate).Assembly.GetTypes()
            .Where(type => type.IsSubclassOf(typeof(PopupBase)))
            .OrderBy(type => type.Name, StringComparer.Ordinal)
            .Select(type => type.GetProperty("Template", BindingFlags.Public | BindingFlags.Static | BindingFlags.DeclaredOnly)?.GetValue(null))
            .OfType<PopupTemplate>(),
    ];

    /// <summary>The popup stands on an object of its class's name; the function dresses it and sets what differs from the defaults.</summary>
    public static PopupTemplate Of<T>(Action<T> dress) where T : PopupBase, new() =>
        new(typeof(T), new Template(typeof(T).Name, made => dress(made.Add<T>()), isRect: true));
}
