using Plumora.Engine;

namespace Plumora.Game.Hatchlings;

/// <summary>A thing that somebody has reserved.</summary>
public sealed class SimOwnedResource(SceneObject resource)
{
    public readonly SceneObject resource = resource;
    public readonly HashSet<SceneObject> owners = [];

    /// <summary>Who took it last, to look at while the game runs.</summary>
    public string debugLastOwner = "";

    public int debugOwnersCount => owners.Count;
}
