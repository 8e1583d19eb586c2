/*
 * Draws a label in up to three passes over the same letters. Draw has Arrange bring the lines and
 * ShownFontSize up to date first, since the passes read both, and updates m_stillness once so that
 * they share one answer. DrawLetters turns the layout's ems into units, finds an image for each
 * letter and adds it to the list. TextCorner and LineStart place the lines by Align.
 */
using System.Numerics;

namespace Plumora.Engine;

/// <summary>How a label's letters come onto the screen: shadow first, then all outlines, then all letters.</summary>
public sealed partial class Label
{
    private Stillness m_stillness;

    protected internal override void Draw(DrawList list)
    {
        if (m_text.Length == 0)
            return;
        Arrange();
        var place = Transform.WorldMatrix;
        float unit = UnitScale;
        if (unit != 1)
            place = Matrix4x4.CreateScale(unit, unit, 1) * place;
        m_stillness.Update(place, list);
        // The layout and the images count in ems, so units are divided by the shown size: 3 units
        // at size 48 are 0.0625.
        float outline = OutlineWidth / ShownFontSize;
        if (ShadowOffset != Vector2.Zero)
            DrawLetters(list, place, ShadowOffset, outline, ShadowColor.WithAlpha(ShadowColor.A * Color.A), useMarks: false);
        if (OutlineWidth > 0)
            DrawLetters(list, place, Vector2.Zero, outline, OutlineColor.WithAlpha(OutlineColor.A * Color.A), useMarks: false);
        DrawLetters(list, place, Vector2.Zero, 0, Color, useMarks: true);
    }

    private void DrawLetters(DrawList list, in Matrix4x4 place, Vector2 offset, float outline, Color color, bool useMarks)
    {
        float size = ShownFontSize;
        float scale = list.PixelsPerUnit(place) * size;
        bool isExact = m_stillness.IsResting && m_stillness.IsSettled && list.IsUpright(place);
        float pixelsPerUnit = place.M11 * list.PixelsPerWorldUnit;
        uint plain = list.ToVertexColor(color, Blend);
        float corner = TextCorner();
        for (int i = 0; i < m_layout.Lines.Count; i++)
        {
            var line = m_layout.Lines[i];
            // A text that ends in a line break has a last line whose Start equals the number of
            // letters, so reading its first letter below would fail.
            if (line.End == line.Start)
                continue;
            var start = new Vector2(LineStart(line.Width * size), corner - TextLayout.Baseline(i, LineSpacing) * size) + offset;
            // X runs on through the whole text; a letter at 13.5 in a line that begins at 12.5
            // stands 1 em in.
            float first = m_layout.Letters[line.Start].X;
            for (int j = line.Start; j < line.End; j++)
            {
                var letter = m_layout.Letters[j];
                if (letter.Glyph.Codepoint == ' ')
                    continue;
                var at = start + new Vector2((letter.X - first) * size, letter.Glyph.Face.Shift * size);
                int shift = 0;
                if (isExact)
                {
                    // Letters at rest are drawn for the quarter of a pixel on which they stand, on a whole line of pixels.
                    var pixel = list.ToPixel(place, at);
                    // For X 10.3 this gives 41 quarters, so whole 10 and shift 1. X 10.9 gives 44,
                    // so whole 11 and shift 0: the shift stays within 0 to 3.
                    float quarters = MathF.Round(pixel.X * 4);
                    float whole = MathF.Floor(quarters / 4);
                    shift = (int)(quarters - whole * 4);
                    at += (new Vector2(whole, MathF.Round(pixel.Y)) - pixel) / pixelsPerUnit;
                }

                var image = list.Find(letter.Glyph, scale, outline, shift, m_stillness.IsSettled);
                // A marked letter takes its own hue but the label's alpha, so it fades with the
                // rest. Shadow and outline keep one colour.
                uint tint = useMarks && letter.Color is { } marked ? list.ToVertexColor(marked.WithAlpha(color.A), Blend) : plain;
                list.AddPart(image, at + image.Min * size, at + image.Max * size, image.Min, image.Max, place, tint);
            }
        }
    }

    /// <summary>The upper edge of the text above the pivot.</summary>
    private float TextCorner()
    {
        float height = m_layout.Size.Y * ShownFontSize;
        var (min, max) = Edges(static rect => (rect.Min.Y, rect.Max.Y));
        return Align switch
        {
            TextAlign.TopLeft or TextAlign.Top or TextAlign.TopRight => max,
            TextAlign.BottomLeft or TextAlign.Bottom or TextAlign.BottomRight => min + height,
            _ => (min + max + height) / 2,
        };
    }

    private float LineStart(float width)
    {
        var (min, max) = Edges(static rect => (rect.Min.X, rect.Max.X));
        return Align switch
        {
            TextAlign.TopLeft or TextAlign.Left or TextAlign.BottomLeft => min,
            TextAlign.TopRight or TextAlign.Right or TextAlign.BottomRight => max - width,
            _ => (min + max - width) / 2,
        };
    }

    /// <summary>
    /// Without a rectangle both edges are 0, so the text is aligned about the pivot: left begins
    /// there, right ends there.
    /// </summary>
    private (float Min, float Max) Edges(Func<UIRect, (float, float)> read) =>
        Transform is UIRect rect ? read(rect) : (0, 0);
}
