/*
 * Turns a direction into a bit mask by the signs of its parts: (3, -2) gives Right | Down = 9, (0,
 * 0) gives 0.
 */
namespace Plumora.Board;

/// <summary>Directions as bits.</summary>
public static class DirFlags
{
    public const int Right = 1;
    public const int Up = 2;
    public const int Left = 4;
    public const int Down = 8;
    public const int All = Right | Up | Left | Down;

    public static int DirToFlags(int x, int y) =>
        (x > 0 ? Right : x < 0 ? Left : 0) | (y > 0 ? Up : y < 0 ? Down : 0);
}
