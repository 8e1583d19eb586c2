using System.Numerics;
using SkiaSharp;

namespace Plumora.Engine;

/// <summary>
/// A picture by name, drawn from its SVG file once at the size that is needed. The same name always gives the same sprite.
/// Its size is in interface units, 100 to a world unit.
/// </summary>
public sealed class Sprite(string name, Vector2 size)
{
    public string Name { get; } = name;
    public Vector2 Size { get; } = size;

    /// <summary>The point that stands on the object's place: 0 is left or bottom, 1 right or top.</summary>
    public Vector2 Pivot { get; init; } = new(0.5f);

    /// <summary>Left, bottom, right and top margins that keep their size when the picture is stretched as a panel.</summary>
    public Vector4 Border { get; init; }

    /// <summary>Its left and right sides meet: over a wider rectangle it is repeated side by side instead of stretched.</summary>
    public bool IsStrip { get; init; }

    /// <summary>All its sides meet: it is repeated both ways, at its own size.</summary>
    public bool IsTile { get; init; }

    internal bool IsRepeated => IsStrip || IsTile;

    /// <summary>The SVG text, or none for pictures made otherwise.</summary>
    public string? Source => Writing?.Value;

    /// <summary>Dyes and layers take their time, so the text is written by the thread that draws it.</summary>
    internal Lazy<string>? Writing { get; init; }

    internal PixelImage? Pixels { get; init; }

    internal CameraPicture? Camera { get; init; }

    /// <summary>Made of pixels, so that no sharper copy can be drawn.</summary>
    internal bool IsFixed => Pixels != null || Camera != null;

    /// <summary>The whole picture as one area, for when nothing is drawn into textures.</summary>
    internal AtlasImage Headless => field ??= new AtlasImage { Scale = 1, PerUnit = Vector2.One / Size, Max = Size };

    /// <summary>The drawing as the renderer read it, once it has begun to.</summary>
    internal Task<SKPicture?>? Drawing { get; set; }

    /// <summary>What the renderer keeps with this sprite; untouched without a window.</summary>
    internal object? Surface { get; set; }
}
