using System.Globalization;
using System.Numerics;
using System.Xml;

namespace Plumora.Engine;

/// <summary>Finds pictures by name: "pieces/shell" is the file content/art/pieces/shell.svg.</summary>
public static class Pictures
{
    /// <summary>A plain white square of one unit, for areas of one colour.</summary>
    public static Sprite Blank { get; } = new("", Vector2.One);

    /// <summary>The picture of this name, or none when there is no such file.</summary>
    public static Sprite? Get(string? name) => string.IsNullOrEmpty(name) ? null : World.Current.Slot<Shelf>().Get(name);

    /// <summary>A picture made from numbers, such as one of the screen.</summary>
    public static Sprite FromPixels(string name, PixelImage pixels, Vector2? size = null) =>
        new(name, size ?? new Vector2(pixels.Width, pixels.Height)) { Pixels = pixels };

    private sealed class Shelf
    {
        private readonly Dictionary<string, Sprite?> m_sprites = [];

        public Sprite? Get(string name)
        {
            if (!m_sprites.TryGetValue(name, out var sprite))
            {
                sprite = Read(name);
                m_sprites[name] = sprite;
            }

            return sprite;
        }

        private static Sprite? Read(string name)
        {
            string path = $"art/{name}.svg";
            string? text = World.Current.Content.ReadText(path);
            if (text == null)
                return null;
            using var reader = XmlReader.Create(new StringReader(text), new XmlReaderSettings { DtdProcessing = DtdProcessing.Ignore });
            reader.MoveToContent();
            float[] box = Numbers(reader.GetAttribute("viewBox"), 4) ?? [0, 0, 100, 100];
            float[] pivot = Numbers(reader.GetAttribute("data-pivot"), 2) ?? [0.5f, 0.5f];
            float[] border = Numbers(reader.GetAttribute("data-border"), 4) ?? [0, 0, 0, 0];
            return new Sprite(name, new Vector2(box[2], box[3]))
            {
                Pivot = new Vector2(pivot[0], pivot[1]),
                Border = new Vector4(border[0], border[1], border[2], border[3]),
                Source = text,
            };
        }

        private static float[]? Numbers(string? text, int count)
        {
            if (text == null)
                return null;
            string[] parts = text.Split([' ', ',', '\t', '\n'], StringSplitOptions.RemoveEmptyEntries);
            return parts.Length == count ? Array.ConvertAll(parts, part => float.Parse(part, CultureInfo.InvariantCulture)) : null;
        }
    }
}
