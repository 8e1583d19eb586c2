using System.Globalization;
using System.Numerics;

namespace Plumora.Engine;

/// <summary>The pictures that a world has asked for.</summary>
internal sealed class PictureShelf
{
    private readonly Dictionary<string, Sprite?> m_sprites = [];

    /// <summary>Told of each picture when it is first asked for, so that a window can begin to read it.</summary>
    public Action<Sprite>? Found { get; set; }

    public IReadOnlyCollection<string> Names => m_sprites.Keys;

    /// <summary>There is new content.</summary>
    public void ForgetMissing()
    {
        foreach (string name in m_sprites.Where(static entry => entry.Value == null).Select(static entry => entry.Key).ToList())
            m_sprites.Remove(name);
    }

    public Sprite? Get(string name)
    {
        if (!m_sprites.TryGetValue(name, out var sprite))
        {
            sprite = IsDyedInVain(name) ? Get(PictureDyes.Split(name).File) : Read(name);
            m_sprites[name] = sprite;
            if (sprite != null)
                Found?.Invoke(sprite);
        }

        return sprite;
    }

    private static Sprite? Read(string name)
    {
        string[] layers = name.Split(Pictures.LayerMark);
        string?[] texts = Array.ConvertAll(layers, static layer => World.Current.Content.ReadText($"art/{PictureDyes.Split(layer).File}.svg"));
        if (texts.Contains(null))
            return null;
        string text = texts[0]!;
        float[] box = Numbers(Attribute(text, "viewBox"), 4) is [_, _, > 0, > 0] whole ? whole : [0, 0, 100, 100];
        float[] pivot = Numbers(Attribute(text, "data-pivot"), 2) ?? [0.5f, 0.5f];
        float[] border = Numbers(Attribute(text, "data-border"), 4) ?? [0, 0, 0, 0];
        return new Sprite(name, new Vector2(box[2], box[3]))
        {
            Pivot = new Vector2(pivot[0], pivot[1]),
            Border = new Vector4(border[0], border[1], border[2], border[3]),
            IsStrip = Attribute(text, "data-strip") == "true",
            IsTile = Attribute(text, "data-tile") == "true",
            Writing = new Lazy<string>(() => Write(layers, texts!)),
        };
    }

    /// <summary>The dyed text of a file, or of all files of a layered name, drawn one over the other in the frame of the first.</summary>
    private static string Write(string[] layers, string[] texts)
    {
        string[] dyed = [.. layers.Zip(texts, Dye)];
        string first = dyed[0];
        return dyed.Length == 1 ? first
            : first[..StartOfDrawing(first)] + string.Concat(dyed.Select(static (text, layer) => TakeDrawing(text, layer))) + "</svg>";
    }

    /// <summary>Eyes stay as they are, whatever colour their wearer has: one picture serves all.</summary>
    private static bool IsDyedInVain(string name)
    {
        var (file, dyes) = PictureDyes.Split(name);
        return dyes.Length > 0 && !name.Contains(Pictures.LayerMark)
            && World.Current.Content.ReadText($"art/{file}.svg") is { } text && PictureDyes.Of(text) == null;
    }

    private static string Dye(string layer, string text)
    {
        string[] dyes = PictureDyes.Split(layer).Dyes;
        return dyes.Length > 0 && PictureDyes.Of(text) is { } own ? PictureDyes.Apply(text, own, dyes) : text;
    }

    /// <summary>Every file names its colours from "a" on, so each layer needs names of its own.</summary>
    internal static string TakeDrawing(string text, int layer) =>
        text[StartOfDrawing(text)..text.LastIndexOf("</svg>", StringComparison.Ordinal)]
            .Replace("id=\"", $"id=\"layer{layer}").Replace("url(#", $"url(#layer{layer}");

    /// <summary>
    /// One of the whole drawing. Rooms ask for hundreds of pictures at once, and a real reader would cost more than all else. A file that is
    /// cut off or no drawing has none; whoever draws it will say so.
    /// </summary>
    internal static string? Attribute(string text, string name)
    {
        int start = text.IndexOf("<svg", StringComparison.Ordinal), end = StartOfDrawing(text);
        for (int at = Math.Max(0, start); at < end && (at = text.IndexOf(name, at, end - at, StringComparison.Ordinal)) >= 0; at += name.Length)
        {
            int quote = at + name.Length + 1;
            if (char.IsWhiteSpace(text[at - 1]) && text[quote - 1] == '=')
                return text.IndexOf(text[quote], quote + 1) is var close and >= 0 ? text[(quote + 1)..close] : null;
        }

        return null;
    }

    /// <summary>0 where there is none.</summary>
    private static int StartOfDrawing(string text) =>
        text.IndexOf("<svg", StringComparison.Ordinal) is var start and >= 0 ? text.IndexOf('>', start) + 1 : 0;

    private static float[]? Numbers(string? text, int count)
    {
        if (text?.Split([' ', ',', '\t', '\n'], StringSplitOptions.RemoveEmptyEntries) is not { } parts || parts.Length != count)
            return null;
        float[] numbers = new float[count];
        for (int i = 0; i < count; i++)
        {
            if (!float.TryParse(parts[i], CultureInfo.InvariantCulture, out numbers[i]))
                return null;
        }

        return numbers;
    }
}
