using System.Globalization;
using System.Xml.Linq;
using SkiaSharp;
using Svg.Skia;

namespace Plumora.Bench;

/// <summary>One SVG file with its size, pivot and stretch borders.</summary>
internal sealed class ArtPicture
{
    private readonly SKPicture m_picture;
    private readonly float[] m_border;
    private readonly float[] m_pivot;

    private ArtPicture(string name, SKPicture picture, XElement root)
    {
        Name = name;
        m_picture = picture;
        float[] box = Numbers(root, "viewBox") ?? [0, 0, 100, 100];
        Origin = new SKPoint(box[0], box[1]);
        Size = new SKSize(box[2], box[3]);
        m_border = Numbers(root, "data-border") ?? [];
        m_pivot = Numbers(root, "data-pivot") ?? [0.5f, 0.5f];
    }

    public string Name { get; }
    public SKSize Size { get; }
    private SKPoint Origin { get; }

    public static ArtPicture Load(string folder, string name)
    {
        string path = Path.Combine(folder, name + ".svg");
        var svg = new SKSvg();
        var picture = svg.Load(path) ?? throw new InvalidDataException($"{path} can't be drawn");
        return new ArtPicture(name, picture, XDocument.Load(path).Root!);
    }

    /// <summary>Draws the picture with its pivot at a place.</summary>
    public void DrawAt(SKCanvas canvas, float x, float y, float scale, SKPaint? paint = null)
    {
        float width = Size.Width * scale;
        float height = Size.Height * scale;
        Draw(canvas, SKRect.Create(x - width * m_pivot[0], y - height * (1 - m_pivot[1]), width, height), paint);
    }

    public void Draw(SKCanvas canvas, SKRect target, SKPaint? paint = null)
    {
        canvas.Save();
        canvas.Translate(target.Left, target.Top);
        canvas.Scale(target.Width / Size.Width, target.Height / Size.Height);
        canvas.Translate(-Origin.X, -Origin.Y);
        canvas.DrawPicture(m_picture, paint);
        canvas.Restore();
    }

    /// <summary>Fills a rectangle; a picture with borders keeps them unstretched.</summary>
    public void DrawStretched(SKCanvas canvas, SKRect target)
    {
        if (m_border.Length != 4)
        {
            Draw(canvas, target);
            return;
        }

        float[] fromX = [0, m_border[0], Size.Width - m_border[2], Size.Width];
        float[] fromY = [0, m_border[3], Size.Height - m_border[1], Size.Height];
        float[] toX = [target.Left, target.Left + m_border[0], target.Right - m_border[2], target.Right];
        float[] toY = [target.Top, target.Top + m_border[3], target.Bottom - m_border[1], target.Bottom];
        for (int row = 0; row < 3; row++)
        {
            for (int column = 0; column < 3; column++)
            {
                var to = new SKRect(toX[column], toY[row], toX[column + 1], toY[row + 1]);
                float width = fromX[column + 1] - fromX[column];
                float height = fromY[row + 1] - fromY[row];
                if (to.Width <= 0 || to.Height <= 0 || width <= 0 || height <= 0)
                    continue;

                canvas.Save();
                canvas.ClipRect(to);
                canvas.Translate(to.Left, to.Top);
                canvas.Scale(to.Width / width, to.Height / height);
                canvas.Translate(-fromX[column] - Origin.X, -fromY[row] - Origin.Y);
                canvas.DrawPicture(m_picture);
                canvas.Restore();
            }
        }
    }

    private static float[]? Numbers(XElement root, string attribute)
        => root.Attribute(attribute)?.Value
            .Split([' ', ','], StringSplitOptions.RemoveEmptyEntries)
            .Select(part => float.Parse(part, CultureInfo.InvariantCulture))
            .ToArray();
}
