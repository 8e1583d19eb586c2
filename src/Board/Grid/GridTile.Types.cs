/*
 * Sorts the kinds of cells into groups by testing their numbers. The tests for spawners, water and
 * vortexes compare against the first and last value of a block, so the numeric order of Type is
 * part of the logic: a value placed inside a block joins its group, and one placed outside needs a
 * wider bound. The tests depend on nothing but their argument, and a tile passes its own TileType
 * to them.
 */
namespace Plumora.Board;

public partial class GridTile
{
    /// <summary>What a cell is. Level files name the values by their text.</summary>
    public enum Type
    {
        Inactive = 0,
        PassThrough = 1,
        PassThroughPit = 2,
        /// <summary>
        /// The lower bound of IsInteractiveType: the three values before it fail that test, and so
        /// do the spawners above it.
        /// </summary>
        Normal = 3,
        Spawner = 500,
        Spawner2 = 501,
        Spawner3 = 502,
        Spawner4 = 503,
        Spawner5 = 504,
        Spawner6 = 505,
        Water = 1000,
        WaterLeft = 1001,
        WaterRight = 1002,
        WaterUp = 1003,
        WaterDown = 1004,
        WaterUpLeft = 1005,
        WaterUpRight = 1006,
        WaterDownLeft = 1007,
        WaterDownRight = 1008,
        WaterLeftUp = 1009,
        WaterLeftDown = 1010,
        WaterRightUp = 1011,
        WaterRightDown = 1012,
        WaterVortexStartLeft = 1013,
        WaterVortexStartRight = 1014,
        WaterVortexStartUp = 1015,
        WaterVortexStartDown = 1016,
        WaterVortexEndLeft = 1017,
        WaterVortexEndRight = 1018,
        WaterVortexEndUp = 1019,
        WaterVortexEndDown = 1020,
        Mud1 = 2000,
        Mud2 = 2001,
        Grass = 2100,
    }

    public enum SubType
    {
        None = 0,
        PortalBottomStart = 1,
        PortalTopEnd = 2,
    }

    public static bool IsSpawner(Type type) => type is >= Type.Spawner and <= Type.Spawner6;
    /// <summary>
    /// Counts from 0, so Spawner3 gives 502 - 500 = 2.
    /// </summary>
    public static int GetSpawnerIndex(Type type) => IsSpawner(type) ? type - Type.Spawner : -1;
    /// <summary>
    /// Stops at 1012, so the vortex cells from 1013 to 1020 don't count as water here.
    /// </summary>
    public static bool IsWater(Type type) => type is >= Type.Water and <= Type.WaterRightDown;
    public static bool IsWaterOrWaterVortex(Type type) => type is >= Type.Water and <= Type.WaterVortexEndDown;
    public static bool IsWaterVortex(Type type) => type is >= Type.WaterVortexStartLeft and <= Type.WaterVortexEndDown;
    public static bool IsWaterVortexStart(Type type) => type is >= Type.WaterVortexStartLeft and <= Type.WaterVortexStartDown;
    public static bool IsWaterVortexEnd(Type type) => type is >= Type.WaterVortexEndLeft and <= Type.WaterVortexEndDown;
    public static bool IsMud(Type type) => type is Type.Mud1 or Type.Mud2;
    public static bool IsGrass(Type type) => type == Type.Grass;
    public static bool IsPit(Type type) => type == Type.PassThroughPit;
    /// <summary>
    /// PassThrough doesn't count as empty, though it isn't interactive either.
    /// </summary>
    public static bool IsEmpty(Type type) => type is Type.Inactive or Type.PassThroughPit;
    public static bool IsPortal(SubType subType) => subType is SubType.PortalBottomStart or SubType.PortalTopEnd;

    /// <summary>Whether pieces can lie in cells of this kind.</summary>
    public static bool IsInteractiveType(Type type) => type >= Type.Normal && !IsSpawner(type);
}
