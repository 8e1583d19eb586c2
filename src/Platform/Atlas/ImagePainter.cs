using System.Numerics;
using SkiaSharp;

namespace Plumora.Platform;

/// <summary>Draws pictures and letters into plain pixels. Every image has a pixel of air around it, so that edges stay soft.</summary>
internal sealed class ImagePainter : IDisposable
{
    private SKBitmap m_bitmap;
    private SKCanvas m_canvas;

    /// <summary>Its bitmap grows to the largest image.</summary>
    public ImagePainter(int side = 256)
    {
        m_bitmap = new(side, side, SKColorType.Rgba8888, SKAlphaType.Premul);
        m_canvas = new SKCanvas(m_bitmap);
    }

    /// <summary>For threads beside the frame loop.</summary>
    public static FinishedImage PaintApart(Sprite sprite, SKPicture drawing, Vector2 perUnit, bool isGrey)
    {
        var painter = new ImagePainter(side: 1);
        var painted = painter.Paint(sprite, drawing, perUnit, isGrey);
        return new FinishedImage(painter, painted, ImageContent.Of(painted.Pixels, painted, perUnit));
    }

    public void Dispose()
    {
        m_canvas.Dispose();
        m_bitmap.Dispose();
    }

    /// <summary>Gets the reader's code ready while the window is still being opened.</summary>
    public static void WarmUp()
    {
        const string Small = """
            <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 8 8"><defs><linearGradient id="a" x1="0" y1="0" x2="0" y2="1">
            <stop offset="0" stop-color="#fff"/><stop offset="1" stop-color="#000" stop-opacity="0.5"/></linearGradient>
            <radialGradient id="b" cx="0.3"><stop offset="0" stop-color="#fff"/></radialGradient></defs>
            <g transform="translate(1 1) rotate(5)" opacity="0.5"><path d="M0 0C1 1 2 2 3 0L1 2Z" fill="url(#a)" stroke="#123456"
            stroke-width="1" stroke-linecap="round" stroke-linejoin="round"/></g><rect width="2" height="2" rx="1" fill="url(#b)"/>
            <circle cx="2" cy="2" r="1" fill="none"/><ellipse cx="2" cy="2" rx="1" ry="2"/></svg>
            """;
        using var painter = new ImagePainter();
        if (DrawingReader.Read(Small) is { } drawing)
            painter.Paint(drawing, new Vector2(8), Vector2.One, isGrey: false);
    }

    /// <summary>What repeats has the air at its sides filled, so that no seam shows.</summary>
    public PaintedImage Paint(Sprite sprite, SKPicture drawing, Vector2 perUnit, bool isGrey)
    {
        var painted = Paint(drawing, sprite.Size, perUnit, isGrey);
        if (sprite.IsRepeated)
            painted.JoinSides();
        if (sprite.IsTile)
            painted.JoinEnds();
        return painted;
    }

    public PaintedImage Paint(SKPicture picture, Vector2 size, Vector2 perUnit, bool isGrey)
    {
        var pixels = size * perUnit;
        var (width, height) = Fit(pixels);
        var source = picture.CullRect;
        Begin(width, height);
        m_canvas.Translate(1, height - 1 - pixels.Y);
        m_canvas.Scale(pixels.X / source.Width, pixels.Y / source.Height);
        m_canvas.Translate(-source.Left, -source.Top);
        if (isGrey)
        {
            using var grey = SKColorFilter.CreateColorMatrix(
            [
                0.27f, 0.53f, 0.1f, 0, 0.06f,
                0.27f, 0.53f, 0.1f, 0, 0.06f,
                0.27f, 0.53f, 0.1f, 0, 0.06f,
                0, 0, 0, 1, 0,
            ]);
            using var paint = new SKPaint { ColorFilter = grey };
            m_canvas.DrawPicture(picture, paint);
        }
        else
        {
            m_canvas.DrawPicture(picture);
        }

        m_canvas.Restore();
        return new PaintedImage(m_bitmap, width, height, new Vector2(1, height - 1));
    }

    /// <summary>A white letter; sizes in pixels. The origin is its place on the baseline.</summary>
    public PaintedImage Paint(Glyph glyph, float size, float outline, float shift)
    {
        using var font = new SKFont(glyph.Face.Typeface, size * glyph.Face.Scale)
        {
            Hinting = SKFontHinting.None,
            Subpixel = true,
        };
        using var path = font.GetGlyphPath(glyph.Id);
        var bounds = path?.Bounds ?? SKRect.Empty;
        float left = MathF.Floor(bounds.Left - outline) - 1, top = MathF.Floor(bounds.Top - outline) - 1;
        int width = (int)(MathF.Ceiling(bounds.Right + outline + shift) + 1 - left);
        int height = (int)(MathF.Ceiling(bounds.Bottom + outline) + 1 - top);
        Begin(width, height);
        if (path != null)
        {
            m_canvas.Translate(shift - left, -top);
            using var paint = new SKPaint { Color = SKColors.White, IsAntialias = true };
            if (outline > 0)
            {
                paint.Style = SKPaintStyle.StrokeAndFill;
                paint.StrokeWidth = outline * 2;
                paint.StrokeJoin = SKStrokeJoin.Round;
            }

            m_canvas.DrawPath(path, paint);
        }

        m_canvas.Restore();
        return new PaintedImage(m_bitmap, width, height, new Vector2(-left, -top));
    }

    /// <summary>Whole pixels for a picture of this size, with the air around it.</summary>
    public static (int Width, int Height) Fit(Vector2 pixels) => ((int)MathF.Ceiling(pixels.X - 0.01f) + 2, (int)MathF.Ceiling(pixels.Y - 0.01f) + 2);

    /// <summary>Clears an area and keeps to it: half-transparent groups take a copy of all that may be drawn on.</summary>
    private void Begin(int width, int height)
    {
        if (width > m_bitmap.Width || height > m_bitmap.Height)
        {
            m_canvas.Dispose();
            var larger = new SKBitmap(
                Math.Max(width, m_bitmap.Width), Math.Max(height, m_bitmap.Height), SKColorType.Rgba8888, SKAlphaType.Premul);
            m_bitmap.Dispose();
            m_bitmap = larger;
            m_canvas = new SKCanvas(m_bitmap);
        }

        m_canvas.Save();
        m_canvas.ClipRect(new SKRect(0, 0, width, height));
        m_canvas.Clear(SKColors.Transparent);
    }
}

/// <summary>An image with a painter of its own, which goes once the image lies in a texture.</summary>
internal sealed record FinishedImage(ImagePainter Painter, PaintedImage Painted, ImageContent Content) : IDisposable
{
    public void Dispose() => Painter.Dispose();
}

/// <summary>The upper left part of a shared bitmap, valid until the next image is painted. The origin counts from the top.</summary>
internal readonly record struct PaintedImage(SKBitmap Bitmap, int Width, int Height, Vector2 Origin)
{
    /// <summary>Of a bitmap that has just its size.</summary>
    public ReadOnlySpan<uint> Pixels => System.Runtime.InteropServices.MemoryMarshal.Cast<byte, uint>(Bitmap.GetPixelSpan());

    /// <summary>Fills the air at the left and right with the opposite side, which stands there when the image is repeated.</summary>
    public void JoinSides()
    {
        var pixels = System.Runtime.InteropServices.MemoryMarshal.Cast<byte, uint>(Bitmap.GetPixelSpan());
        for (int y = 0; y < Height; y++)
        {
            var row = pixels.Slice(y * (Bitmap.RowBytes / 4), Width);
            row[0] = row[^2];
            row[^1] = row[1];
        }
    }

    /// <summary>The same for the air above and below.</summary>
    public void JoinEnds()
    {
        var pixels = System.Runtime.InteropServices.MemoryMarshal.Cast<byte, uint>(Bitmap.GetPixelSpan());
        int stride = Bitmap.RowBytes / 4;
        pixels.Slice((Height - 2) * stride, Width).CopyTo(pixels);
        pixels.Slice(stride, Width).CopyTo(pixels[((Height - 1) * stride)..]);
    }

    public void CopyTo(Span<uint> pixels)
    {
        var source = System.Runtime.InteropServices.MemoryMarshal.Cast<byte, uint>(Bitmap.GetPixelSpan());
        int stride = Bitmap.RowBytes / 4;
        for (int y = 0; y < Height; y++)
            source.Slice(y * stride, Width).CopyTo(pixels.Slice(y * Width, Width));
    }
}
