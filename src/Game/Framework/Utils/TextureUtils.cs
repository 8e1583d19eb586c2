/*
 * Resizes pixel arrays on the processor by bilinear blending. Resample makes the new image and
 * lets ResamplePixels fill it; that walks the target pixels and finds four source pixels for each.
 * Blend mixes them in pairs, first along the two rows and then between the rows.
 */
using Plumora.Engine;

namespace Plumora.Game.Framework;

public static class TextureUtils
{
    /// <summary>The picture in another size, with opacity when it had some.</summary>
    public static PixelImage Resample(PixelImage texture, int width, int height)
    {
        var resized = new PixelImage(width, height, texture.HasAlpha);
        ResamplePixels(width, height, texture.Width, texture.Height, texture.Pixels).CopyTo(resized.Pixels, 0);
        return resized;
    }

    /// <summary>Blends the four pixels around each place; those beyond the edge repeat it.</summary>
    public static uint[] ResamplePixels(int width, int height, int sourceWidth, int sourceHeight, uint[] pixels)
    {
        uint[] resized = new uint[width * height];
        for (int y = 0; y < height; y++)
        {
            float sourceY = (float)y / height * sourceHeight;
            int y0 = Math.Min((int)sourceY, sourceHeight - 1), y1 = Math.Min(y0 + 1, sourceHeight - 1);
            for (int x = 0; x < width; x++)
            {
                float sourceX = (float)x / width * sourceWidth;
                // Enlarging a width of 2 to 4, x = 3 gives sourceX 1.5, so x0 is 1 and x1 is held
                // at 1 instead of reading past the row.
                int x0 = Math.Min((int)sourceX, sourceWidth - 1), x1 = Math.Min(x0 + 1, sourceWidth - 1);
                uint near = Blend(pixels[y0 * sourceWidth + x0], pixels[y0 * sourceWidth + x1], sourceX - x0);
                uint far = Blend(pixels[y1 * sourceWidth + x0], pixels[y1 * sourceWidth + x1], sourceX - x0);
                resized[y * width + x] = Blend(near, far, sourceY - y0);
            }
        }

        return resized;
    }

    public static bool HasAlpha(PixelImage texture) => texture.HasAlpha;

    private static uint Blend(uint from, uint to, float weight)
    {
        uint blended = 0;
        for (int shift = 0; shift < 32; shift += 8)
        {
            // The shift binds before the mask, so each pass takes one 8-bit channel. From 100 to
            // 200 with weight 0.25 gives 125; fractions are cut off, not rounded.
            float start = from >> shift & 255, end = to >> shift & 255;
            blended |= (uint)(start + weight * (end - start)) << shift;
        }

        return blended;
    }
}
