using System.Globalization;
using Plumora.Engine;
using Plumora.Game.Level;
using Plumora.Platform;
using SkiaSharp;

namespace Plumora.Bench;

/// <summary>Pictures of a window, taken every few frames while it rolls, and the sheet on which they end.</summary>
internal sealed class FilmStrip(DesktopWindow window, int each, string part)
{
    private const int Gap = 4, Line = 16;

    private readonly List<(SKImage Picture, string Told)> m_pictures = [];
    private FlashFinder? m_flashes;
    private SeamFinder? m_seams;
    private int m_frame;

    public bool IsRolling
    {
        get;
        set => (field, m_frame) = (value, 0);
    }

    /// <summary>From now on takes only pictures of what is seen for a single frame, with the frames before and after.</summary>
    public void WatchForFlashes() => (m_flashes, IsRolling) = (new FlashFinder(), true);

    /// <summary>From now on takes only pictures of frames that weren't painted as they should have been, each before a right one.</summary>
    public void WatchForSeams() => (m_seams, IsRolling) = (new SeamFinder(), true);

    public bool HasSeams => m_seams is { HasFound: true };

    public void TellOfSeams() => m_seams?.Tell();

    public void Expose()
    {
        if (!IsRolling || m_frame++ % each != 0 && m_flashes == null)
            return;
        var image = Read();
        if (m_seams != null)
        {
            ScreenPicture.PaintWhole();
            foreach (var taken in m_seams.Look(image, Read()))
                Keep(taken);
            return;
        }

        foreach (var taken in m_flashes == null ? [image] : m_flashes.Look(image) ?? [])
            Keep(taken);
    }

    private PixelImage Read()
    {
        var shown = window.GraphicsDevice.PresentationParameters;
        var image = new PixelImage(shown.BackBufferWidth, shown.BackBufferHeight, hasAlpha: false);
        window.GraphicsDevice.GetBackBufferData(image.Pixels);
        return image;
    }

    private void Keep(PixelImage image)
    {
        using var whole = SKImage.FromEncodedData(image.ToPng());
        m_pictures.Add((whole.Subset(FindPart(image)), $"{(m_frame - 1) / 60f:0.00} {LevelManager.Instance?.m_gridView.StateName}"));
    }

    public void Save(string path, int columns, float scale)
    {
        if (m_pictures.Count == 0)
            return;
        columns = Math.Min(columns, m_pictures.Count);
        int width = (int)(m_pictures[0].Picture.Width * scale), height = (int)(m_pictures[0].Picture.Height * scale);
        int rows = (m_pictures.Count + columns - 1) / columns;
        using var surface = SKSurface.Create(new SKImageInfo(columns * (width + Gap), rows * (height + Gap + Line)));
        surface.Canvas.Clear(SKColors.White);
        var content = World.Current.Content;
        using var face = SKTypeface.FromFile(Path.Combine(content.Root, content.List("fonts", ".ttf")[0]));
        using var font = new SKFont(face, 12);
        using var ink = new SKPaint { Color = SKColors.Black, IsAntialias = true };
        for (int i = 0; i < m_pictures.Count; i++)
        {
            float x = i % columns * (width + Gap), y = i / columns * (height + Gap + Line);
            surface.Canvas.DrawImage(m_pictures[i].Picture, SKRect.Create(x, y + Line, width, height), new SKSamplingOptions(SKCubicResampler.Mitchell));
            surface.Canvas.DrawText(m_pictures[i].Told, x + 2, y + 12, SKTextAlign.Left, font, ink);
        }

        using var sheet = surface.Snapshot();
        PngFile.Write(path, sheet);
    }

    private SKRectI FindPart(PixelImage image)
    {
        var all = new SKRectI(0, 0, image.Width, image.Height);
        if (part.Length == 0)
            return all;
        float[] cells = [.. part.Split(',').Select(static number => float.Parse(number, CultureInfo.InvariantCulture))];
        var origin = World.Current.Screen.AreaOrigin;
        var low = FilmHand.FindCell(cells[0] - 0.5f, cells[1] - 0.5f) + origin;
        var high = FilmHand.FindCell(cells[2] + 0.5f, cells[3] + 0.5f) + origin;
        return SKRectI.Intersect(new SKRectI((int)low.X, image.Height - (int)high.Y, (int)high.X, image.Height - (int)low.Y), all);
    }
}
