using SkiaSharp;

namespace Plumora.Bench;

internal static class PngFile
{
    public static void Write(string path, SKImage image)
    {
        using var data = image.Encode(SKEncodedImageFormat.Png, 90);
        using var file = File.Create(path);
        data.SaveTo(file);
    }
}
