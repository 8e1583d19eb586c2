using System.Runtime.InteropServices;

namespace Plumora.Platform;

/// <summary>
/// Memory for a large texture, which another thread fetches from the system: that takes longer than a frame. Without a graphics card a
/// texture lies in whatever block is free, so this one is given back right before.
/// </summary>
internal sealed unsafe class FetchedMemory : IDisposable
{
    private const int PageBytes = 4096, MostHoles = 8;

    // A texture's rows begin at round addresses, and it may have a few more of them.
    private const int Round = 64;

    private readonly int m_least, m_bytes;
    private readonly Task m_fetching;
    private byte* m_first;

    public FetchedMemory(int width, int height)
    {
        m_least = width * height * 4;
        m_bytes = (width + Round) * (height + Round) * 4;
        using (NativeHeap.KeepLargeTogether())
            m_first = Take(m_bytes);
        // The shared threads may be busy painting what the texture is for.
        m_fetching = Task.Factory.StartNew(Fetch, CancellationToken.None, TaskCreationOptions.LongRunning, TaskScheduler.Default);
    }

    ~FetchedMemory() => Free();

    public bool IsReady => m_fetching.IsCompleted;

    /// <summary>What is still being fetched is given back later, since nobody waits for it.</summary>
    public void Dispose()
    {
        if (!IsReady)
            return;
        Free();
        GC.SuppressFinalize(this);
    }

    /// <summary>Makes the texture, on the thread that ordered its memory, if anyone has.</summary>
    public static T Use<T>(FetchedMemory? memory, Func<T> make) => memory == null ? make() : memory.Use(make);

    private T Use<T>(Func<T> make)
    {
        m_fetching.Wait();
        var holes = new Stack<nint>();
        using (NativeHeap.KeepLargeTogether())
        {
            byte* first = m_first, end = m_first + m_bytes;
            Free();
            // Others may have left blocks that fit as well, but have been given back to the system.
            byte* next = Take(m_least);
            for (; (next + m_least / 2 < first || next >= end) && holes.Count < MostHoles; next = Take(m_least))
                holes.Push((nint)next);
            NativeMemory.Free(next);
            var made = make();
            foreach (nint hole in holes)
                NativeMemory.Free((void*)hole);
            return made;
        }
    }

    private void Fetch()
    {
        for (int i = 0; i < m_bytes; i += PageBytes)
            m_first[i] = 0;
    }

    private void Free()
    {
        NativeMemory.Free(m_first);
        m_first = null;
    }

    private static byte* Take(int bytes) => (byte*)NativeMemory.Alloc((nuint)bytes);
}
