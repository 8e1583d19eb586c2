using System.Numerics;

namespace Plumora.Engine;

/// <summary>What a camera sees, as a sprite that can be shown elsewhere. It goes with its owner and shows nothing from then on.</summary>
public sealed class CameraPicture : IDisposable
{
    private readonly World m_world;

    public CameraPicture(SceneObject owner, int width, int height)
    {
        m_world = owner.World;
        Width = width;
        Height = height;
        Sprite = new Sprite("camera", new Vector2(width, height)) { Camera = this };
        owner.Removed += Dispose;
    }

    public int Width { get; }
    public int Height { get; }
    public Sprite Sprite { get; }

    public bool IsReleased { get; private set; }

    /// <summary>The texture, kept by the renderer.</summary>
    internal object? Surface { get; set; }

    /// <summary>A sum over what was drawn into the texture last.</summary>
    internal ulong Drawn { get; set; }

    /// <summary>Set by the renderer that keeps the texture.</summary>
    internal Action<CameraPicture>? Released { get; set; }

    /// <summary>What was drawn last, or none without a window.</summary>
    public PixelImage? Read() => IsReleased ? null : m_world.Slot<ScreenReader>().ReadTarget?.Invoke(this);

    public void Dispose()
    {
        if (IsReleased)
            return;
        IsReleased = true;
        Released?.Invoke(this);
    }
}
