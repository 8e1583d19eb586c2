using System.Runtime.CompilerServices;
using Microsoft.Xna.Framework.Graphics;

namespace Plumora.Platform;

/// <summary>
/// For work on a texture that the framework has no way for. It believes that what it bound last is still bound, so that comes back afterwards.
/// </summary>
internal readonly unsafe ref struct TextureBinding
{
    public const uint FlatTexture = 0x0DE1;

    private const uint BoundTexture = 0x8069;

    private static readonly delegate* unmanaged<uint, int*, void> s_read =
        (delegate* unmanaged<uint, int*, void>)Sdl.GetGraphicsFunction("glGetIntegerv");

    private static readonly delegate* unmanaged<uint, int, void> s_bind = (delegate* unmanaged<uint, int, void>)Sdl.GetGraphicsFunction("glBindTexture");

    private readonly int m_before = Current;

    /// <summary>Whatever is bound next.</summary>
    public TextureBinding()
    {
    }

    public TextureBinding(Texture2D texture) => s_bind(FlatTexture, NameOf(texture));

    public static bool IsKnown => s_read != null && s_bind != null;

    public bool IsChanged => Current != m_before;

    private static int Current
    {
        get
        {
            int texture = 0;
            s_read(BoundTexture, &texture);
            return texture;
        }
    }

    public void Dispose() => s_bind(FlatTexture, m_before);

    [UnsafeAccessor(UnsafeAccessorKind.Field, Name = "glTexture")]
    private static extern ref int NameOf(Texture texture);
}
