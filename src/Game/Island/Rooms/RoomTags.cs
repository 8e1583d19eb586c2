namespace Plumora.Game.Island;

/// <summary>Tags by which the objects of a room find each other.</summary>
public static class RoomTags
{
    public const string DecorationsRoot = "DecorationsRoot";
    public const string Hatchling = "Hatchling";
    public const string Collectable = "IslandCollectable";
}
