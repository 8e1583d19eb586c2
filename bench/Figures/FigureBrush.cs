using System.Numerics;
using Plumora.Engine;
using SkiaSharp;
using Svg.Skia;

namespace Plumora.Bench;

/// <summary>Draws figures on a canvas without a window.</summary>
internal sealed class FigureBrush : IDisposable
{
    private readonly Dictionary<string, SKSvg?> m_pictures = [];

    public void Dispose()
    {
        foreach (var picture in m_pictures.Values)
            picture?.Dispose();
    }

    /// <summary>With the figure's own place at (x, y) of the canvas.</summary>
    public void Draw(SKCanvas canvas, Figure figure, float x, float y, float scale)
    {
        for (int slot = 0; slot < figure.Data!.Slots.Count; slot++)
        {
            if (figure.GetPart(slot) is not { } part || Pictures.Get(part.Art) is not { } sprite)
                continue;
            var color = figure.GetSlotColor(slot) * figure.Data.Slots[slot].Color;
            Draw(canvas, sprite, figure.GetPartPlace(slot, part), color, x, y, scale);
        }
    }

    /// <summary>As large as the frame allows.</summary>
    public void DrawInto(SKCanvas canvas, Figure figure, SKRect frame)
    {
        var bounds = Measure(figure);
        float scale = Math.Min(frame.Width / bounds.Width, frame.Height / bounds.Height) * 0.95f;
        Draw(canvas, figure, frame.MidX - bounds.MidX * scale, frame.MidY - bounds.MidY * scale, scale);
    }

    /// <summary>What the figure covers about its place, with y downwards.</summary>
    public static SKRect Measure(Figure figure)
    {
        var bounds = SKRect.Empty;
        for (int slot = 0; slot < figure.Data!.Slots.Count; slot++)
        {
            if (figure.GetPart(slot) is not { } part || Pictures.Get(part.Art) is not { } sprite)
                continue;
            var place = figure.GetPartPlace(slot, part);
            for (int corner = 0; corner < 4; corner++)
            {
                var share = new Vector2(corner & 1, corner >> 1) - sprite.Pivot;
                var point = Vector2.Transform(share * sprite.Size, place);
                var dot = new SKRect(point.X, -point.Y, point.X + 0.01f, -point.Y + 0.01f);
                bounds = bounds.IsEmpty ? dot : SKRect.Union(bounds, dot);
            }
        }

        return bounds;
    }

    private void Draw(SKCanvas canvas, Sprite sprite, Matrix3x2 place, Color color, float x, float y, float scale)
    {
        if (!m_pictures.TryGetValue(sprite.Name, out var svg))
        {
            svg = new SKSvg();
            svg.FromSvg(sprite.Source!);
            m_pictures[sprite.Name] = svg;
        }

        if (svg?.Picture is not { } picture)
            return;
        canvas.Save();
        canvas.Translate(x, y);
        canvas.Scale(scale, -scale);
        canvas.Concat(new SKMatrix(place.M11, place.M21, place.M31, place.M12, place.M22, place.M32, 0, 0, 1));
        canvas.Translate(-sprite.Pivot.X * sprite.Size.X, (1 - sprite.Pivot.Y) * sprite.Size.Y);
        canvas.Scale(1, -1);
        if (color == Color.White)
        {
            canvas.DrawPicture(picture);
        }
        else
        {
            var tint = (SKColor)new SKColorF(color.R, color.G, color.B, color.A);
            using var filter = SKColorFilter.CreateBlendMode(tint, SKBlendMode.Modulate);
            using var paint = new SKPaint { ColorFilter = filter };
            canvas.DrawPicture(picture, paint);
        }

        canvas.Restore();
    }
}
