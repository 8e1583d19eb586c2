using System.Runtime.InteropServices;

namespace Plumora.Engine;

/// <summary>
/// Memory for a large texture, which another thread fetches from the system: that takes longer than a frame. Without a graphics card a
/// texture lies in whatever block is free, so this one is given back right before.
/// </summary>
internal sealed unsafe class FetchedMemory
{
    private const int PageBytes = 4096, MostHoles = 8;

    // A texture begins at a round address.
    private const int Margin = 128;

    private readonly int m_bytes;
    private readonly Task m_fetching;
    private byte* m_first;

    public FetchedMemory(int width, int height)
    {
        m_bytes = width * height * 4 + Margin;
        using (NativeHeap.KeepLargeTogether())
            m_first = Take();
        m_fetching = Task.Run(() =>
        {
            for (int i = 0; i < m_bytes; i += PageBytes)
                m_first[i] = 0;
        });
    }

    ~FetchedMemory() => NativeMemory.Free(m_first);

    public bool IsReady => m_fetching.IsCompleted;

    /// <summary>Makes the texture, on the thread that ordered its memory, if anyone has.</summary>
    public static T Use<T>(FetchedMemory? memory, Func<T> make) => memory == null ? make() : memory.Use(make);

    private T Use<T>(Func<T> make)
    {
        m_fetching.Wait();
        var holes = new Stack<nint>();
        using (NativeHeap.KeepLargeTogether())
        {
            NativeMemory.Free(m_first);
            // Others may have left a block that fits as well, but has been given back to the system.
            byte* next = Take();
            for (; next != m_first && holes.Count < MostHoles; next = Take())
                holes.Push((nint)next);
            NativeMemory.Free(next);
            m_first = null;
            var made = make();
            foreach (nint hole in holes)
                NativeMemory.Free((void*)hole);
            return made;
        }
    }

    private byte* Take() => (byte*)NativeMemory.Alloc((nuint)m_bytes);
}
