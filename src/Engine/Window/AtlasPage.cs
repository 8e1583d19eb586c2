using Microsoft.Xna.Framework.Graphics;

namespace Plumora.Engine;

/// <summary>A texture that many images share, filled row by row.</summary>
internal sealed class AtlasPage : IDisposable
{
    public const int Size = 2048;
    private const int WhiteSize = 4;

    private readonly List<Row> m_rows = [];
    private int m_top = WhiteSize;

    public AtlasPage(GraphicsDevice device)
    {
        Texture = TextureMaker.Make(device, Size, Size);
        uint[] white = new uint[WhiteSize * WhiteSize];
        Array.Fill(white, uint.MaxValue);
        Texture.SetData(0, new Microsoft.Xna.Framework.Rectangle(0, 0, WhiteSize, WhiteSize), white, 0, white.Length);
    }

    public Texture2D Texture { get; }

    public void Dispose() => Texture.Dispose();

    /// <summary>A free place for an image, or none when the page is full.</summary>
    public (int X, int Y)? Place(int width, int height)
    {
        int best = -1;
        for (int i = 0; i < m_rows.Count; i++)
        {
            var row = m_rows[i];
            bool fits = row.Height >= height && row.Height <= height * 1.3f + 4 && Size - row.Right >= width;
            if (fits && (best < 0 || row.Height < m_rows[best].Height))
                best = i;
        }

        if (best < 0)
        {
            int rowHeight = (height + 3) / 4 * 4;
            if (m_top + rowHeight > Size)
                return null;
            m_rows.Add(new Row(m_top, rowHeight, 0));
            m_top += rowHeight;
            best = m_rows.Count - 1;
        }

        var chosen = m_rows[best];
        m_rows[best] = chosen with { Right = chosen.Right + width };
        return (chosen.Right, chosen.Top);
    }

    private readonly record struct Row(int Top, int Height, int Right);
}
