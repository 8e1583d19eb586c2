using System.Runtime.InteropServices;
using SkiaSharp;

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

    private SKImageInfo Info => new(Width, Height, SKColorType.Rgba8888, HasAlpha ? SKAlphaType.Unpremul : SKAlphaType.Opaque);

    /// <summary>The largest square around the middle.</summary>
    public PixelImage CutSquare()
    {
        int side = Math.Min(Width, Height);
        var square = new PixelImage(side, side, HasAlpha);
        for (int y = 0; y < side; y++)
            Pixels.AsSpan((y + (Height - side) / 2) * Width + (Width - side) / 2, side).CopyTo(square.Pixels.AsSpan(y * side));
        return square;
    }

    /// <summary>The bytes of a PNG file.</summary>
    public byte[] ToPng()
    {
        using var image = SKImage.FromPixelCopy(Info, MemoryMarshal.AsBytes(Pixels.AsSpan()));
        using var data = image.Encode(SKEncodedImageFormat.Png, 100);
        return data.ToArray();
    }

    /// <summary>The bytes of a JPEG file.</summary>
    public byte[] ToJpeg(int quality)
    {
        using var image = SKImage.FromPixelCopy(Info, MemoryMarshal.AsBytes(Pixels.AsSpan()));
        using var data = image.Encode(SKEncodedImageFormat.Jpeg, quality);
        return data.ToArray();
    }

    /// <summary>The picture in a PNG file, or none when it can't be read.</summary>
    public static PixelImage? FromPng(byte[] png)
    {
        using var data = SKData.CreateCopy(png);
        using var codec = SKCodec.Create(data);
        if (codec == null)
            return null;
        var read = new PixelImage(codec.Info.Width, codec.Info.Height, codec.Info.AlphaType != SKAlphaType.Opaque);
        var pinned = GCHandle.Alloc(read.Pixels, GCHandleType.Pinned);
        try
        {
            return codec.GetPixels(read.Info, pinned.AddrOfPinnedObject()) == SKCodecResult.Success ? read : null;
        }
        finally
        {
            pinned.Free();
        }
    }
}
