using Plumora.Engine;

namespace Plumora.Game.Framework;

/// <summary>How a popup is made, and of which class it will be.</summary>
public sealed record PopupTemplate(Type PopupType, Template Template)
{
    /// <summary>The popup stands on an object of its class's name; the function dresses it and sets what differs from the defaults.</summary>
    public static PopupTemplate Of<T>(Action<T> dress) where T : PopupBase, new() =>
        new(typeof(T), new Template(typeof(T).Name, made => dress(made.Add<T>()), isRect: true));
}
