using System.Numerics;

namespace Plumora.Engine;

/// <summary>
/// Leaves what moves too little to be seen where it was drawn last, so that nothing has to be painted again. What sways slowly is
/// drawn twenty times a second then, and whatever comes to rest does so exactly in its place.
/// </summary>
internal sealed class HeldShape
{
    private const float SmallestMove = 0.25f, LargestWait = 0.5f;
    private const int SmallestTint = 2, LargestTint = 6;

    // What moves in steps stands still for some frames in between.
    private const int FramesToRest = 8;
    private const int FramesToBeStill = 8;

    private Vertex[] m_shown = [];
    private ushort[] m_pages = [];
    private ulong m_sum;
    private int m_sameFrames;
    private int m_shownFrames;
    private bool m_isBehind;

    /// <summary>It has looked the same for a while, and probably will.</summary>
    public bool IsStill => m_shownFrames >= FramesToBeStill;

    /// <summary>Puts the last shape in the place of the new one, unless that can be told from it or it's time for a new one.</summary>
    public void Update(Span<Vertex> vertices, ReadOnlySpan<ushort> pages, float pixelsPerUnit, bool isTime)
    {
        ulong sum = Checksum.Mix<Vertex>(0, vertices);
        m_sameFrames = sum == m_sum ? m_sameFrames + 1 : 0;
        m_sum = sum;
        m_shownFrames++;
        if (m_sameFrames > 0 && !m_isBehind)
            return;
        m_isBehind = m_sameFrames < FramesToRest && pages.SequenceEqual(m_pages)
            && IsNear(vertices, (isTime ? SmallestMove : LargestWait) / pixelsPerUnit, isTime ? SmallestTint : LargestTint);
        if (m_isBehind)
        {
            m_shown.CopyTo(vertices);
            return;
        }

        if (m_pages.Length != pages.Length)
            (m_shown, m_pages) = (new Vertex[vertices.Length], new ushort[pages.Length]);
        m_shownFrames = 0;
        vertices.CopyTo(m_shown);
        pages.CopyTo(m_pages);
    }

    private bool IsNear(ReadOnlySpan<Vertex> vertices, float move, int tint)
    {
        // A texture's longest side, so that a move within it counts as on the screen.
        const float PixelsPerTexture = 2048;
        float texture = SmallestMove / PixelsPerTexture;
        for (int i = 0; i < vertices.Length; i++)
        {
            ref readonly var now = ref vertices[i];
            ref readonly var before = ref m_shown[i];
            var moved = Vector3.Abs(now.Position - before.Position);
            var slid = Vector2.Abs(now.Texture - before.Texture);
            if (Math.Max(moved.X, Math.Max(moved.Y, moved.Z)) > move || Math.Max(slid.X, slid.Y) > texture || !IsNear(now.Color, before.Color, tint))
                return false;
        }

        return true;
    }

    private static bool IsNear(uint color, uint other, int tint)
    {
        if (color == other)
            return true;
        for (int part = 0; part < 32; part += 8)
        {
            if (Math.Abs((int)(color >> part & 255) - (int)(other >> part & 255)) > tint)
                return false;
        }

        return true;
    }
}
