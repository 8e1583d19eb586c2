using System.Collections.Concurrent;
using System.Reflection;

namespace Plumora.Engine;

/// <summary>Calls an operation without parameters by its name, as clips do at their events.</summary>
public static class NamedOperation
{
    private static readonly ConcurrentDictionary<(Type, string), Action<Component>?> s_known = new();

    /// <summary>Asks the components of the object, then those above it, until one has the operation; answers whether one had.</summary>
    public static bool Call(SceneObject target, string name)
    {
        for (var at = target; at is { IsAlive: true }; at = at.Parent)
        {
            if (CallOn(at, name))
                return true;
        }

        return false;
    }

    private static bool CallOn(SceneObject target, string name)
    {
        bool found = false;
        for (int i = 0; i < target.Components.Count && target.IsAlive; i++)
        {
            var component = target.Components[i];
            if (s_known.GetOrAdd((component.GetType(), name), static key => Find(key.Item1, key.Item2)) is not { } operation)
                continue;
            found = true;
            target.World.Guard(component.GetType().Name, () => operation(component));
        }

        return found;
    }

    private static Action<Component>? Find(Type type, string name)
    {
        var method = type.GetMethod(name, BindingFlags.Instance | BindingFlags.Public, []);
        if (method == null || method.DeclaringType == typeof(Component) || method.DeclaringType == typeof(object))
            return null;
        return component => method.Invoke(component, BindingFlags.DoNotWrapExceptions, null, null, null);
    }
}
