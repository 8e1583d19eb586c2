using Microsoft.Xna.Framework.Graphics;

namespace Plumora.Platform;

/// <summary>Empty pages for pictures that are still to come: those that others have left, and one that is made before it is needed.</summary>
internal sealed class SparePages(GraphicsDevice device, bool isInMemory)
{
    private const int Most = 5;

    private readonly Stack<AtlasPage> m_pages = [];

    // Without a graphics card a texture lies in plain memory.
    private FetchedMemory? m_coming;

    /// <summary>Called each frame while so many may be needed soon.</summary>
    public void Prepare(int wanted)
    {
        if (m_pages.Count >= wanted)
            return;
        if (!isInMemory)
            m_pages.Push(AtlasPage.MakeShared(device));
        else if (m_coming == null)
            m_coming = new FetchedMemory(AtlasPage.Width, AtlasPage.Height);
        else if (m_coming.IsReady)
            m_pages.Push(Make());
    }

    public AtlasPage Take() => m_pages.TryPop(out var page) ? page : Make();

    /// <summary>Takes in a page that nothing is shown from any more.</summary>
    public void Add(AtlasPage left)
    {
        if (m_pages.Count < Most)
            m_pages.Push(left.Renew());
        else
            left.Dispose();
    }

    public void KeepOnly(int most)
    {
        if (m_pages.Count >= most)
        {
            m_coming?.Dispose();
            m_coming = null;
        }

        while (m_pages.Count > most)
            m_pages.Pop().Dispose();
    }

    private AtlasPage Make()
    {
        var memory = m_coming;
        m_coming = null;
        return FetchedMemory.Use(memory, () => AtlasPage.MakeShared(device));
    }
}
