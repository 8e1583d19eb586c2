using System.Globalization;
using System.Numerics;
using System.Text;

namespace Plumora.Engine;

/// <summary>A picture of the figure, as it stands there.</summary>
public sealed partial class Figure
{
    /// <summary>
    /// One sprite of all parts in their present pose: sharp at any size, and drawn like any other picture. It shows the
    /// frame (in the figure's units, y upwards), which grows evenly where the figure reaches beyond it.
    /// </summary>
    public Sprite MakePortrait(string name, Vector2 frameMin, Vector2 frameMax, params ReadOnlySpan<string> withoutSlots)
    {
        var parts = new List<(Sprite Sprite, Matrix3x2 Place)>();
        Vector2 reachMin = frameMin, reachMax = frameMax;
        for (int slot = 0; slot < (Data?.SlotArray.Length ?? 0); slot++)
        {
            if (withoutSlots.Contains(Data!.SlotArray[slot].Name) || GetPart(slot) is not { } part || SpriteOf(part) is not { Writing: not null } sprite)
                continue;
            // Drawings count y downwards from their upper left corner, parts upwards from their joint.
            var toJoint = Matrix3x2.CreateTranslation(-sprite.Pivot.X * sprite.Size.X, (sprite.Pivot.Y - 1) * sprite.Size.Y) * Matrix3x2.CreateScale(1, -1);
            var place = toJoint * GetPartPlace(slot, part);
            parts.Add((sprite, place));
            for (int corner = 0; corner < 4; corner++)
            {
                var point = Vector2.Transform(sprite.Size * new Vector2(corner & 1, corner >> 1), place);
                reachMin = Vector2.Min(reachMin, point);
                reachMax = Vector2.Max(reachMax, point);
            }
        }

        float middle = (frameMin.X + frameMax.X) / 2;
        var size = frameMax - frameMin;
        size *= Math.Max(Math.Max(middle - reachMin.X, reachMax.X - middle) * 2 / size.X, (reachMax.Y - reachMin.Y) / size.Y);
        var toPicture = Matrix3x2.CreateScale(1, -1) * Matrix3x2.CreateTranslation(size.X / 2 - middle, reachMin.Y + size.Y);
        var portrait = new Sprite(name, size) { Writing = new Lazy<string>(() => Write(size, parts, toPicture)) };
        World.Slot<PictureShelf>().Found?.Invoke(portrait);
        return portrait;
    }

    private static string Write(Vector2 size, List<(Sprite Sprite, Matrix3x2 Place)> parts, Matrix3x2 toPicture)
    {
        var text = new StringBuilder();
        text.Append(CultureInfo.InvariantCulture, $"<svg xmlns=\"http://www.w3.org/2000/svg\" viewBox=\"0 0 {size.X} {size.Y}\">");
        for (int i = 0; i < parts.Count; i++)
        {
            var m = parts[i].Place * toPicture;
            string drawing = PictureShelf.TakeDrawing(parts[i].Sprite.Source!, i);
            text.Append(CultureInfo.InvariantCulture, $"<g transform=\"matrix({m.M11} {m.M12} {m.M21} {m.M22} {m.M31} {m.M32})\">{drawing}</g>");
        }

        return text.Append("</svg>").ToString();
    }
}
