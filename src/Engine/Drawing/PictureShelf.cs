using System.Globalization;
using System.Numerics;
using System.Xml;

namespace Plumora.Engine;

/// <summary>The pictures that a world has asked for.</summary>
internal sealed class PictureShelf
{
    private readonly Dictionary<string, Sprite?> m_sprites = [];

    /// <summary>Told of each picture when it is first asked for, so that a window can begin to read it.</summary>
    public Action<Sprite>? Found { get; set; }

    public Sprite? Get(string name)
    {
        if (!m_sprites.TryGetValue(name, out var sprite))
        {
            sprite = Read(name);
            m_sprites[name] = sprite;
            if (sprite != null)
                Found?.Invoke(sprite);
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
            IsStrip = reader.GetAttribute("data-strip") == "true",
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
