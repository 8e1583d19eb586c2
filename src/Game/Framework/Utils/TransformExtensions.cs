using System.Numerics;
using Plumora.Engine;

namespace Plumora.Game.Framework;

/// <summary>Finding, making and clearing objects of the scene tree.</summary>
public static class TransformExtensions
{
    /// <summary>The nearest of a class above the object; the object itself isn't asked.</summary>
    public static T? FindComponentInParents<T>(this SceneObject at) where T : class => at.Parent?.GetAbove<T>();

    public static void SetLayerRecursively(this SceneObject at, int layer)
    {
        at.Layer = layer;
        foreach (var child in at.Children)
            child.SetLayerRecursively(layer);
    }

    /// <summary>A direct child of this name comes before deeper ones.</summary>
    public static SceneObject? FindChildRecursively(this SceneObject at, string name)
    {
        if (FindDirect(at, name) is { } direct)
            return direct;
        foreach (var child in at.Children)
        {
            if (child.FindChildRecursively(name) is { } found)
                return found;
        }

        return null;
    }

    /// <summary>The direct child of this name, made from the template at that place when there is none.</summary>
    public static SceneObject FindChildOrInstantiate(
        this SceneObject at, string name, Template template, Vector3 position, Vector3 angles)
    {
        if (FindDirect(at, name) is { } found)
            return found;
        var made = template.Copy();
        made.Transform.Position = position;
        made.Transform.LocalAngles = angles;
        made.Name = name;
        made.SetParent(at);
        return made;
    }

    public static SceneObject GetRoot(this SceneObject at)
    {
        while (at.Parent is { } parent)
            at = parent;
        return at;
    }

    /// <summary>The names from the root down to the object, joined by "/".</summary>
    public static string GetFullPath(this SceneObject at) => at.Parent is { } parent ? parent.GetFullPath() + "/" + at.Name : at.Name;

    /// <summary>Removes children from the last to the first, at once or at the end of the frame.</summary>
    public static void DestroyAllChildren(this SceneObject at, bool immediately, Func<SceneObject, bool>? predicate = null)
    {
        for (int i = at.Children.Count - 1; i >= 0; i--)
        {
            var child = at.Children[i];
            if (predicate != null && !predicate(child))
                continue;
            if (immediately)
                child.RemoveNow();
            else
                child.Remove();
        }
    }

    /// <summary>Takes another object's place and turn in the world.</summary>
    public static void PlaceLike(this SceneObject placed, SceneObject other)
    {
        placed.Transform.Position = other.Transform.Position;
        placed.Transform.Rotation = other.Transform.Rotation;
    }

    private static SceneObject? FindDirect(SceneObject at, string name)
    {
        foreach (var child in at.Children)
        {
            if (child.Name == name)
                return child;
        }

        return null;
    }
}
