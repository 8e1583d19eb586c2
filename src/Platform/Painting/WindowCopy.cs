using Microsoft.Xna.Framework.Graphics;

namespace Plumora.Platform;

/// <summary>A texture that holds parts of what the window shows, the lowest row first.</summary>
internal sealed unsafe class WindowCopy(GraphicsDevice device) : IDisposable
{
    private static readonly delegate* unmanaged<uint, int, int, int, int, int, int, int, void> s_copy =
        (delegate* unmanaged<uint, int, int, int, int, int, int, int, void>)Sdl.GetGraphicsFunction("glCopyTexSubImage2D");

    private Texture2D? m_texture;

    /// <summary>Stands once something has been taken.</summary>
    public Texture2D Texture => m_texture!;

    public void Take(ClipArea area)
    {
        var window = device.PresentationParameters;
        if (m_texture?.Width != window.BackBufferWidth || m_texture.Height != window.BackBufferHeight)
        {
            m_texture?.Dispose();
            m_texture = TextureMaker.Make(device, window.BackBufferWidth, window.BackBufferHeight);
        }

        int left = (int)area.Min.X, low = (int)area.Min.Y;
        int right = Math.Min((int)area.Max.X, m_texture.Width), high = Math.Min((int)area.Max.Y, m_texture.Height);
        using var binding = new TextureBinding(m_texture);
        s_copy(TextureBinding.FlatTexture, 0, left, low, left, low, right - left, high - low);
    }

    public void Dispose() => m_texture?.Dispose();
}
