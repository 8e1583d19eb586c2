using System.Globalization;
using SkiaSharp;

namespace Plumora.Bench;

internal sealed class ArtSheet() : Command("art", """
    art <art folder> <output.png> [name prefix ...]      every picture, in colour and in grey at 40 pixels
    art <art folder> <output.png> --scene <scene file>   a mock screen; lines: "size w h" or "name x y [scale | w h]"
    """)
{
    private string m_art = "";

    public override int Run(string[] args)
    {
        if (args.Length < 2)
            return Misused();
        m_art = args[0];
        using var image = args.Length == 4 && args[2] == "--scene" ? Scene(args[3]) : Sheet(args[2..]);
        PngFile.Write(args[1], image);
        return 0;
    }

    private SKImage Sheet(string[] prefixes)
    {
        const int columns = 12;
        const float cell = 120;
        const float small = 40;
        var names = Directory.EnumerateFiles(m_art, "*.svg", SearchOption.AllDirectories)
            .Select(path => Path.ChangeExtension(Path.GetRelativePath(m_art, path), null).Replace('\\', '/'))
            .Where(name => prefixes.Length == 0 || prefixes.Any(name.StartsWith))
            .Order(StringComparer.Ordinal)
            .ToList();
        int rows = (names.Count + columns - 1) / columns;
        using var surface = SKSurface.Create(new SKImageInfo((int)(columns * cell), (int)Math.Max(1, rows * (cell + small + 8))));
        var canvas = surface.Canvas;
        canvas.Clear(new SKColor(0xC9, 0xB4, 0x9A));
        using var grey = new SKPaint
        {
            ColorFilter = SKColorFilter.CreateColorMatrix(
            [
                0.3f, 0.59f, 0.11f, 0, 0,
                0.3f, 0.59f, 0.11f, 0, 0,
                0.3f, 0.59f, 0.11f, 0, 0,
                0, 0, 0, 1, 0,
            ]),
        };
        for (int i = 0; i < names.Count; i++)
        {
            var picture = ArtPicture.Load(m_art, names[i]);
            float longest = Math.Max(picture.Size.Width, picture.Size.Height);
            float x = i % columns * cell;
            float y = i / columns * (cell + small + 8);
            Fit(canvas, picture, x + cell / 2, y + cell / 2, Math.Min(1, (cell - 8) / longest), null);
            Fit(canvas, picture, x + cell / 2, y + cell + small / 2, small / longest, grey);
            Console.WriteLine($"{i / columns + 1}.{i % columns + 1} {names[i]} {picture.Size.Width}x{picture.Size.Height}");
        }

        return surface.Snapshot();
    }

    private static void Fit(SKCanvas canvas, ArtPicture picture, float x, float y, float scale, SKPaint? paint)
    {
        float width = picture.Size.Width * scale;
        float height = picture.Size.Height * scale;
        picture.Draw(canvas, SKRect.Create(x - width / 2, y - height / 2, width, height), paint);
    }

    private SKImage Scene(string path)
    {
        var lines = File.ReadLines(path).Select(line => line.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            .Where(parts => parts.Length > 0 && parts[0][0] != '#').ToList();
        string[] size = lines.FirstOrDefault(parts => parts[0] == "size") ?? ["size", "1152", "2048"];
        using var surface = SKSurface.Create(new SKImageInfo((int)Number(size[1]), (int)Number(size[2])));
        var pictures = new Dictionary<string, ArtPicture>();
        foreach (string[] parts in lines.Where(parts => parts[0] != "size"))
        {
            if (!pictures.TryGetValue(parts[0], out var picture))
                pictures[parts[0]] = picture = ArtPicture.Load(m_art, parts[0]);
            float x = Number(parts[1]);
            float y = Number(parts[2]);
            if (parts.Length == 5)
                picture.DrawStretched(surface.Canvas, SKRect.Create(x, y, Number(parts[3]), Number(parts[4])));
            else
                picture.DrawAt(surface.Canvas, x, y, parts.Length == 4 ? Number(parts[3]) : 1);
        }

        return surface.Snapshot();
    }

    private static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);
}
