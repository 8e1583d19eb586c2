using System.Numerics;

namespace Plumora.Engine;

/// <summary>What a camera sees, as a sprite that can be shown elsewhere.</summary>
public sealed class CameraPicture
{
    public CameraPicture(int width, int height)
    {
        Width = width;
        Height = height;
        Sprite = new Sprite("camera", new Vector2(width, height)) { Camera = this };
    }

    public int Width { get; }
    public int Height { get; }
    public Sprite Sprite { get; }

    /// <summary>The texture, kept by the renderer.</summary>
    internal object? Surface { get; set; }
}
