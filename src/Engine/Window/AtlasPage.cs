using Microsoft.Xna.Framework.Graphics;

namespace Plumora.Engine;

/// <summary>A texture and the images on it. Those that many share are filled row by row.</summary>
internal sealed class AtlasPage(Texture2D texture, bool isOwned = true, bool isShared = false, bool isUsed = false) : IDisposable
{
    public const int Width = 2048, Height = 2048;
    private const int WhiteSize = 4;
    private const int RowsAtOnce = 32;

    private static readonly uint[] s_empty = new uint[Width * RowsAtOnce];

    private readonly List<Row> m_rows = [];
    private readonly List<(AtlasImage Image, int Pixels)> m_images = [];

    // Two images may touch, since each has air around it; the white corner has none.
    private int m_top = WhiteSize + 1;

    public Texture2D Texture { get; } = texture;

    public bool IsShared { get; } = isShared;

    public long Pixels { get; } = (long)texture.Width * texture.Height;

    public bool IsNearlyFull => m_top > Height / 4 * 3;

    /// <summary>Changes with all that may be seen on it.</summary>
    public int Version { get; set; }

    /// <summary>Little of it is still shown. That is drawn anew elsewhere, so that the page can go.</summary>
    public bool IsRetiring { get; set; }

    /// <summary>One to be shared, with a white corner that plain areas are drawn from.</summary>
    public static AtlasPage MakeShared(GraphicsDevice device)
    {
        var page = new AtlasPage(TextureMaker.Make(device, Width, Height), isShared: true);
        page.PaintCorner();
        return page;
    }

    /// <summary>An empty page on the same texture; the images on this one are gone.</summary>
    public AtlasPage Renew()
    {
        Forget();
        var page = new AtlasPage(Texture, isShared: true, isUsed: true);
        page.PaintCorner();
        return page;
    }

    public void Dispose()
    {
        Forget();
        if (isOwned)
            Texture.Dispose();
    }

    public void Add(AtlasImage image, int pixels) => m_images.Add((image, pixels));

    private void Forget()
    {
        foreach (var (image, _) in m_images)
            image.IsGone = true;
    }

    /// <summary>Pixels of the images that were drawn since a frame.</summary>
    public long UsedSince(int frame)
    {
        long used = 0;
        foreach (var (image, pixels) in m_images)
        {
            if (!image.IsGone && image.LastFrame >= frame)
                used += pixels;
        }

        return used;
    }

    /// <summary>A free place for an image, or none when the page is full.</summary>
    public (int X, int Y)? Place(int width, int height)
    {
        int best = -1;
        for (int i = 0; i < m_rows.Count; i++)
        {
            var row = m_rows[i];
            bool fits = row.Height >= height && row.Height <= height * 1.3f + 4 && Width - row.Right >= width;
            if (fits && (best < 0 || row.Height < m_rows[best].Height))
                best = i;
        }

        if (best < 0)
        {
            int rowHeight = (height + 3) / 4 * 4;
            if (m_top + rowHeight > Height)
                return null;
            // What lay here before would shine through at the edges of the new images.
            if (isUsed)
                Empty(m_top, Math.Min(m_top + rowHeight + 1, Height));
            m_rows.Add(new Row(m_top, rowHeight, 0));
            m_top += rowHeight;
            best = m_rows.Count - 1;
        }

        var chosen = m_rows[best];
        m_rows[best] = chosen with { Right = chosen.Right + width };
        return (chosen.Right, chosen.Top);
    }

    private void PaintCorner()
    {
        uint[] pixels = new uint[Width * (WhiteSize + 1)];
        for (int y = 0; y < WhiteSize; y++)
            pixels.AsSpan(y * Width, WhiteSize).Fill(uint.MaxValue);
        Fill(0, pixels, WhiteSize + 1);
    }

    private void Empty(int top, int end)
    {
        for (; top < end; top += RowsAtOnce)
            Fill(top, s_empty, Math.Min(RowsAtOnce, end - top));
    }

    private void Fill(int top, uint[] pixels, int rows) =>
        Texture.SetData(0, new Microsoft.Xna.Framework.Rectangle(0, top, Width, rows), pixels, 0, rows * Width);

    private readonly record struct Row(int Top, int Height, int Right);
}
