namespace Plumora.Game.Island;

/// <summary>The object layers of a room, by which rays and contacts choose.</summary>
public static class RoomLayers
{
    public const int Floor = 8;
    public const int Decoration = 9;

    /// <summary>Walls that nobody sees.</summary>
    public const int ColliderInvisible = 10;

    public const int Hatchling = 11;

    public static uint MaskOf(int layer) => 1u << layer;
}
