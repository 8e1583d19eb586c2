namespace Plumora.Engine;

/// <summary>
/// A picture as plain numbers: rows from the top, each pixel eight bits a part with red lowest, colours not multiplied by
/// their opacity.
/// </summary>
public sealed class PixelImage(int width, int height, bool hasAlpha = true)
{
    public int Width { get; } = width;
    public int Height { get; } = height;
    public bool HasAlpha { get; } = hasAlpha;
    public uint[] Pixels { get; } = new uint[width * height];
}
