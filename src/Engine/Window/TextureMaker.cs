using System.Runtime.CompilerServices;
using Microsoft.Xna.Framework.Graphics;

namespace Plumora.Engine;

/// <summary>
/// Makes textures whose bytes lie in memory as the window's do, blue first. Without a graphics card, upright pictures are then
/// drawn in a faster way; a card doesn't mind.
/// </summary>
internal static unsafe class TextureMaker
{
    private const uint FlatTexture = 0x0DE1, BoundTexture = 0x8069, Rgba = 0x1908, BlueFirst = 0x80E1, UnsignedByte = 0x1401;

    private static readonly delegate* unmanaged<uint, int*, void> s_read =
        (delegate* unmanaged<uint, int*, void>)Sdl.GetGraphicsFunction("glGetIntegerv");

    private static readonly delegate* unmanaged<uint, int, int, int, int, int, uint, uint, void*, void> s_layOut =
        (delegate* unmanaged<uint, int, int, int, int, int, uint, uint, void*, void>)Sdl.GetGraphicsFunction("glTexImage2D");

    private static readonly delegate* unmanaged<uint, uint, void> s_bind = (delegate* unmanaged<uint, uint, void>)Sdl.GetGraphicsFunction("glBindTexture");

    private static readonly delegate* unmanaged<uint, int, int, int, int, int, uint, uint, void*, void> s_fill =
        (delegate* unmanaged<uint, int, int, int, int, int, uint, uint, void*, void>)Sdl.GetGraphicsFunction("glTexSubImage2D");

    public static Texture2D Make(GraphicsDevice device, int width, int height)
    {
        if (s_read == null || s_layOut == null)
            return new Texture2D(device, width, height);
        int before = Bound();
        // Megabytes that would be emptied twice: it begins small and gets its size with its order.
        var made = new Texture2D(device, 1, 1);
        // A new texture is still the bound one; should that ever change, it only stays slower.
        if (Bound() == before)
        {
            made.Dispose();
            return new Texture2D(device, width, height);
        }

        s_layOut(FlatTexture, 0, (int)Rgba, width, height, 0, BlueFirst, UnsignedByte, null);
        (WidthOf(made), HeightOf(made)) = (width, height);
        return made;
    }

    /// <summary>The texture's own way takes nothing but arrays, and a picture that was painted elsewhere can be as large as a screen.</summary>
    public static void Fill(Texture2D texture, int x, int y, int width, int height, ReadOnlySpan<uint> pixels)
    {
        if (s_read == null || s_bind == null || s_fill == null)
        {
            texture.SetData(0, new Microsoft.Xna.Framework.Rectangle(x, y, width, height), pixels.ToArray(), 0, width * height);
            return;
        }

        int before = Bound();
        s_bind(FlatTexture, (uint)NameOf(texture));
        fixed (uint* first = pixels)
            s_fill(FlatTexture, 0, x, y, width, height, Rgba, UnsignedByte, first);
        s_bind(FlatTexture, (uint)before);
    }

    [UnsafeAccessor(UnsafeAccessorKind.Field, Name = "glTexture")]
    private static extern ref int NameOf(Texture texture);

    [UnsafeAccessor(UnsafeAccessorKind.Field, Name = "width")]
    private static extern ref int WidthOf(Texture2D texture);

    [UnsafeAccessor(UnsafeAccessorKind.Field, Name = "height")]
    private static extern ref int HeightOf(Texture2D texture);

    private static int Bound()
    {
        int texture = 0;
        s_read(BoundTexture, &texture);
        return texture;
    }
}
