using System.Runtime.CompilerServices;
using Microsoft.Xna.Framework.Graphics;

namespace Plumora.Platform;

/// <summary>
/// Makes textures whose bytes lie in memory as the window's do, blue first. Without a graphics card, upright pictures are then
/// drawn in a faster way; a card doesn't mind.
/// </summary>
internal static unsafe class TextureMaker
{
    private const uint Rgba = 0x1908, BlueFirst = 0x80E1, UnsignedByte = 0x1401;

    private static readonly delegate* unmanaged<uint, int, int, int, int, int, uint, uint, void*, void> s_layOut =
        (delegate* unmanaged<uint, int, int, int, int, int, uint, uint, void*, void>)Sdl.GetGraphicsFunction("glTexImage2D");

    private static readonly delegate* unmanaged<uint, int, int, int, int, int, uint, uint, void*, void> s_fill =
        (delegate* unmanaged<uint, int, int, int, int, int, uint, uint, void*, void>)Sdl.GetGraphicsFunction("glTexSubImage2D");

    public static Texture2D Make(GraphicsDevice device, int width, int height)
    {
        if (!TextureBinding.IsKnown || s_layOut == null)
            return new Texture2D(device, width, height);
        using var binding = new TextureBinding();
        // Megabytes that would be emptied twice: it begins small and gets its size with its order.
        var made = new Texture2D(device, 1, 1);
        // A new texture is still the bound one; should that ever change, it only stays slower.
        if (!binding.IsChanged)
        {
            made.Dispose();
            return new Texture2D(device, width, height);
        }

        s_layOut(TextureBinding.FlatTexture, 0, (int)Rgba, width, height, 0, BlueFirst, UnsignedByte, null);
        (WidthOf(made), HeightOf(made)) = (width, height);
        return made;
    }

    /// <summary>The texture's own way takes nothing but arrays, and a picture that was painted elsewhere can be as large as a screen.</summary>
    public static void Fill(Texture2D texture, int x, int y, int width, int height, ReadOnlySpan<uint> pixels)
    {
        if (!TextureBinding.IsKnown || s_fill == null)
        {
            texture.SetData(0, new Microsoft.Xna.Framework.Rectangle(x, y, width, height), pixels.ToArray(), 0, width * height);
            return;
        }

        using var binding = new TextureBinding(texture);
        fixed (uint* first = pixels)
            s_fill(TextureBinding.FlatTexture, 0, x, y, width, height, Rgba, UnsignedByte, first);
    }

    [UnsafeAccessor(UnsafeAccessorKind.Field, Name = "width")]
    private static extern ref int WidthOf(Texture2D texture);

    [UnsafeAccessor(UnsafeAccessorKind.Field, Name = "height")]
    private static extern ref int HeightOf(Texture2D texture);
}
