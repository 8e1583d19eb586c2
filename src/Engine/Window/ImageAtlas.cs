using System.Diagnostics;
using System.Numerics;
using Microsoft.Xna.Framework.Graphics;
using Plumora.Board;
using SkiaSharp;

namespace Plumora.Engine;

/// <summary>
/// Keeps every picture and letter that was shown as an image of the size that it is shown at. Small images share pages, so
/// that neighbours are drawn together; large ones have a texture of their own.
/// </summary>
internal sealed class ImageAtlas(GraphicsDevice device) : IImageSource, IDisposable
{
    private const int LargestShared = 900;

    // Pixels of all textures: what a new scene may find of the old one, and where even a scene in full swing starts anew.
    private const long MostKept = 6L * AtlasPage.Size * AtlasPage.Size;
    private const long MostHeld = 30L * AtlasPage.Size * AtlasPage.Size;
    private const int MostCopies = 8;
    private const int MostLetterCopies = 160;
    private const float LargestImage = 4096;
    private const float SmallestLetter = 6;
    private const int FramesToRedraw = 5;
    private const double RefiningSeconds = 0.002;

    private readonly ImagePainter m_painter = new();
    private readonly List<AtlasPage> m_pages = [];
    private readonly List<Texture2D> m_singles = [];
    private readonly List<CameraPicture> m_cameraPictures = [];
    private readonly AtlasImage m_blank = new()
    {
        Page = AtlasImage.AnyPage, Scale = 1, Origin = new Vector2(2f / AtlasPage.Size), Max = Vector2.One,
    };

    private uint[] m_pixels = [];
    private long m_heldPixels;
    private int m_generation = 1;
    private float m_baseScale;
    private float m_drawnScale;
    private int m_framesAtScale;
    private long m_refiningEnd;

    public void Dispose()
    {
        Drop();
        DropTargets(static _ => true);
        m_painter.Dispose();
    }

    /// <summary>Starts a frame in which pictures at their own size take this many pixels a unit.</summary>
    public void BeginFrame(float baseScale)
    {
        // While a window is being resized the present images do; then all are drawn anew.
        m_framesAtScale = baseScale == m_baseScale ? m_framesAtScale + 1 : 0;
        if (m_framesAtScale == FramesToRedraw && m_drawnScale != baseScale)
        {
            Drop();
            m_drawnScale = baseScale;
        }

        m_baseScale = baseScale;
        m_refiningEnd = Stopwatch.GetTimestamp() + (long)(RefiningSeconds * Stopwatch.Frequency);
        if (m_heldPixels > MostHeld)
            Drop();
        if (m_drawnScale == 0)
            m_drawnScale = baseScale;
        if (m_pages.Count == 0)
            AddPage();
    }

    /// <summary>The scene has changed: lets go of what earlier ones have left, once that is much.</summary>
    public void BeginScene(Predicate<CameraPicture> isDrawn)
    {
        if (DropTargets(picture => !isDrawn(picture)) || m_heldPixels > MostKept)
            Drop();
    }

    public Texture2D Texture(ushort page)
    {
        if (page == AtlasImage.AnyPage)
            return m_pages[0].Texture;
        return page < AtlasImage.FirstSinglePage ? m_pages[page].Texture : m_singles[page - AtlasImage.FirstSinglePage];
    }

    public AtlasImage Find(Sprite sprite, float scale, bool isGrey, bool isSettled)
    {
        if (sprite == Pictures.Blank)
            return m_blank;
        if (sprite.Surface is not Copies copies || copies.Generation != m_generation)
            sprite.Surface = copies = new Copies(m_generation);
        // Before a camera in real space a picture can be larger than the window, where nobody looks for its finest lines.
        float length = Math.Max(sprite.Size.X, sprite.Size.Y);
        float most = Math.Min(LargestImage / length, m_baseScale * Math.Max(2, 1.25f * GameScreen.DesignHeight / length));
        scale = Math.Min(scale, most);
        var best = copies.Best(scale, isGrey ? 1 : 0);
        if (best != null && (sprite.IsFixed || IsGoodEnough(best, scale, isSettled, copies.Count >= MostCopies)))
            return best;
        float wanted = best == null && !isSettled ? Math.Max(scale, m_baseScale) : isSettled ? scale : scale * 1.25f;
        wanted = Math.Min(wanted, most);
        var image = Make(sprite, wanted, isGrey);
        copies.Add(wanted, isGrey ? 1 : 0, image);
        return image;
    }

    public AtlasImage Find(Glyph glyph, float scale, float outline, int shift, bool isSettled)
    {
        if (glyph.Surface is not Copies copies || copies.Generation != m_generation)
            glyph.Surface = copies = new Copies(m_generation);
        scale = Math.Max(scale, SmallestLetter);
        int kind = (int)MathF.Round(outline * 512) << 2 | shift;
        var best = copies.Best(scale, kind);
        if (best != null && IsGoodEnough(best, scale, isSettled, copies.Count >= MostLetterCopies))
            return best;
        float size = best == null || isSettled ? scale : scale * 1.25f;
        var painted = m_painter.Paint(glyph, size, outline * size, shift / 4f);
        var image = Store(painted, new Vector2(size));
        copies.Add(size, kind, image);
        return image;
    }

    /// <summary>The texture that a camera draws into.</summary>
    public RenderTarget2D Target(CameraPicture picture)
    {
        if (picture.Surface is RenderTarget2D { IsDisposed: false } target)
            return target;
        picture.Surface = target = new RenderTarget2D(device, picture.Width, picture.Height);
        m_cameraPictures.Add(picture);
        return target;
    }

    private AtlasImage Adopt(Texture2D texture, Vector2 size)
    {
        AddSingle(texture);
        return new AtlasImage
        {
            Page = (ushort)(AtlasImage.FirstSinglePage + m_singles.Count - 1),
            Origin = Vector2.UnitY,
            PerUnit = new Vector2(1, -1) / size,
            Scale = texture.Width / size.X,
            Max = size,
        };
    }

    private bool IsGoodEnough(AtlasImage best, float scale, bool isSettled, bool isFull)
    {
        // What moves may be drawn a little too large or small; shrunk to less than half, an image begins to flicker.
        float difference = best.Scale / scale;
        if (difference is > 0.99f and < 1.01f || isFull || !isSettled && difference is > 0.75f and < 2.2f)
            return true;
        return difference > 0.75f && Stopwatch.GetTimestamp() > m_refiningEnd;
    }

    private AtlasImage Make(Sprite sprite, float scale, bool isGrey)
    {
        if (sprite.Camera is { } camera)
            return Adopt(Target(camera), sprite.Size);
        if (sprite.Pixels is { } pixels)
            return Upload(pixels, sprite.Size);
        Prepare(sprite);
        if (sprite.Drawing!.Result is not { } drawing)
            return m_blank;
        var perUnit = new Vector2(scale);
        // A strip is a whole number of pixels wide, so that no half-covered column shows where its sides meet.
        if (sprite.IsStrip)
            perUnit.X = Math.Max(1, MathF.Round(sprite.Size.X * scale)) / sprite.Size.X;
        var painted = m_painter.Paint(drawing, sprite.Size, perUnit, isGrey);
        if (sprite.IsStrip)
            painted.JoinSides();
        return Store(painted, perUnit, air: sprite.IsStrip ? 1 : 0);
    }

    /// <summary>Begins to read a drawing beside the frame loop; many are read at once while a scene is built.</summary>
    public static void Prepare(Sprite sprite) => sprite.Drawing ??= Task.Run(() => Read(sprite));

    private static SKPicture? Read(Sprite sprite)
    {
        try
        {
            return sprite.Source == null ? null : ImagePainter.Read(sprite.Source);
        }
        catch (Exception fault)
        {
            Log.Error($"ImageAtlas :: {sprite.Name} can't be drawn: {fault.Message}");
            return null;
        }
    }

    /// <summary>An image that is filled up to its sides needs air around it, or its neighbours on the page show it at their edges.</summary>
    private AtlasImage Store(PaintedImage painted, Vector2 perUnit, int air = 0)
    {
        int count = painted.Width * painted.Height;
        if (m_pixels.Length < count)
            m_pixels = new uint[count];
        painted.CopyTo(m_pixels);
        bool isShared = painted.Width <= LargestShared && painted.Height <= LargestShared;
        var (page, texture, x, y) = isShared ? Share(painted.Width + 2 * air, painted.Height) : MakeSingle(painted.Width, painted.Height);
        x += isShared ? air : 0;
        texture.SetData(0, new Microsoft.Xna.Framework.Rectangle(x, y, painted.Width, painted.Height), m_pixels, 0, count);
        var textureSize = new Vector2(texture.Width, texture.Height);
        return new AtlasImage
        {
            Page = page,
            Scale = perUnit.X,
            Origin = (new Vector2(x, y) + painted.Origin) / textureSize,
            PerUnit = perUnit * new Vector2(1, -1) / textureSize,
            Min = new Vector2(-painted.Origin.X, painted.Origin.Y - painted.Height) / perUnit,
            Max = new Vector2(painted.Width - painted.Origin.X, painted.Origin.Y) / perUnit,
            Islands = Engine.Islands.Find(m_pixels.AsSpan(0, count), painted.Width, painted.Height, painted.Origin, perUnit),
        };
    }

    private (ushort, Texture2D, int, int) Share(int width, int height)
    {
        // Older pages are nearly full; only the last two are worth a search.
        for (int i = Math.Max(0, m_pages.Count - 2); i < m_pages.Count; i++)
        {
            if (m_pages[i].Place(width, height) is { } place)
                return ((ushort)i, m_pages[i].Texture, place.X, place.Y);
        }

        AddPage();
        var (x, y) = m_pages[^1].Place(width, height)!.Value;
        return ((ushort)(m_pages.Count - 1), m_pages[^1].Texture, x, y);
    }

    private (ushort, Texture2D, int, int) MakeSingle(int width, int height)
    {
        AddSingle(TextureMaker.Make(device, width, height));
        return ((ushort)(AtlasImage.FirstSinglePage + m_singles.Count - 1), m_singles[^1], 0, 0);
    }

    private void AddPage()
    {
        m_pages.Add(new AtlasPage(device));
        m_heldPixels += AtlasPage.Size * AtlasPage.Size;
    }

    private void AddSingle(Texture2D texture)
    {
        m_singles.Add(texture);
        m_heldPixels += texture.Width * texture.Height;
    }

    private AtlasImage Upload(PixelImage source, Vector2 size)
    {
        uint[] pixels = new uint[source.Pixels.Length];
        for (int i = 0; i < pixels.Length; i++)
        {
            uint value = source.Pixels[i];
            uint alpha = source.HasAlpha ? value >> 24 : 255;
            pixels[i] = (value & 255) * alpha / 255 | (value >> 8 & 255) * alpha / 255 << 8
                | (value >> 16 & 255) * alpha / 255 << 16 | alpha << 24;
        }

        var texture = TextureMaker.Make(device, source.Width, source.Height);
        texture.SetData(pixels);
        return Adopt(texture, size);
    }

    private void Drop()
    {
        m_generation++;
        foreach (var page in m_pages)
            page.Dispose();
        foreach (var single in m_singles)
        {
            if (single is not RenderTarget2D)
                single.Dispose();
        }

        m_pages.Clear();
        m_singles.Clear();
        m_heldPixels = 0;
        m_pixels = [];
    }

    private bool DropTargets(Predicate<CameraPicture> isOver)
    {
        int count = m_cameraPictures.RemoveAll(picture =>
        {
            if (isOver(picture))
                ((RenderTarget2D)picture.Surface!).Dispose();
            return ((RenderTarget2D)picture.Surface!).IsDisposed;
        });
        return count > 0;
    }

    /// <summary>The images of one picture or letter at several sizes.</summary>
    private sealed class Copies(int generation)
    {
        private readonly List<(float Scale, int Kind, AtlasImage Image)> m_images = [];

        public int Generation { get; } = generation;
        public int Count => m_images.Count;

        public void Add(float scale, int kind, AtlasImage image) => m_images.Add((scale, kind, image));

        /// <summary>The one of the nearest size; a larger one rather than a smaller.</summary>
        public AtlasImage? Best(float scale, int kind)
        {
            AtlasImage? best = null;
            float least = float.MaxValue;
            foreach (var (imageScale, imageKind, image) in m_images)
            {
                if (imageKind != kind)
                    continue;
                float ratio = imageScale / scale;
                float cost = ratio > 0.99f ? ratio : 4 / ratio;
                if (cost >= least)
                    continue;
                least = cost;
                best = image;
            }

            return best;
        }
    }
}
