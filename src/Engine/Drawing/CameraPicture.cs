using System.Numerics;

namespace Plumora.Engine;

/// <summary>What a camera sees, as a sprite that can be shown elsewhere.</summary>
public sealed class CameraPicture(int width, int height)
{
    public int Width { get; } = width;
    public int Height { get; } = height;
    public Sprite Sprite { get; } = new("camera", new Vector2(width, height));
}
